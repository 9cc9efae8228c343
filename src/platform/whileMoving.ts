/** Milliseconds between two looks, and how many of them may find that nothing has moved. */
const PAUSE = 10_000;
const PATIENCE = 6;
/**
 * Browsers report bytes as sent once the system has taken them. On a slow line, up to this many may still be on their
 * way.
 */
const TAKEN_AHEAD = 2_000_000;
/** The number of reported bytes for which an upload gets one more look. */
const BYTES_PER_LOOK = 100_000;

/**
 * Ends a browser's transfer once nothing has moved for a minute, as phones do by themselves. The transfer calls
 * `handleMove` whenever something has arrived or was sent; an upload says how many bytes it has reported so far. If
 * `signal` ends the transfer, it rejects with an `AbortError`.
 */
export async function whileMoving<Result>(
  transfer: (signal: AbortSignal, handleMove: (sent?: number) => void) => Promise<Result>,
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
    return await transfer(own.signal, (sent = 0) => {
      looks = -Math.floor(Math.min(sent, TAKEN_AHEAD) / BYTES_PER_LOOK);
    });
  } catch (failure) {
    throw own.signal.aborted ? own.signal.reason : failure;
  } finally {
    clearInterval(timer);
    signal?.removeEventListener('abort', stop);
  }
}
