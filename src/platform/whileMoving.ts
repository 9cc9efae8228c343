/** Milliseconds between two looks, and how many of them may find that nothing has moved. */
const PAUSE = 10_000;
const PATIENCE = 6;

/**
 * Ends a browser's transfer once nothing has moved for a minute, as phones do by themselves. The transfer calls
 * `handleMove` whenever something was sent or has arrived. If `signal` ends it, it rejects with an `AbortError`.
 */
export async function whileMoving<Result>(
  transfer: (signal: AbortSignal, handleMove: () => void) => Promise<Result>,
  signal?: AbortSignal,
): Promise<Result> {
  signal?.throwIfAborted();
  const own = new AbortController();
  const stop = () => own.abort(signal?.reason);
  let looks = 0;
  // A single long timer could end a transfer that has moved while the page was asleep: the page learns of that only
  // after waking up.
  const timer = setInterval(() => {
    looks += 1;
    if (looks > PATIENCE) own.abort(new Error('Nothing has moved for a minute'));
  }, PAUSE);
  signal?.addEventListener('abort', stop);
  try {
    return await transfer(own.signal, () => {
      looks = 0;
    });
  } catch (failure) {
    throw own.signal.aborted ? own.signal.reason : failure;
  } finally {
    clearInterval(timer);
    signal?.removeEventListener('abort', stop);
  }
}
