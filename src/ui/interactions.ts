const holders = new Set<symbol>();
const waiting: (() => void)[] = [];

const runWaiting = () => {
  while (holders.size === 0 && waiting.length > 0) waiting.shift()!();
};

/**
 * Called when something starts that should not be disturbed, such as an animation or an open dialog. Call the
 * result when it has ended.
 */
export function holdInteractions(): () => void {
  const holder = Symbol();
  holders.add(holder);
  return () => {
    if (holders.delete(holder) && holders.size === 0) setTimeout(runWaiting);
  };
}

/**
 * Runs a task once all that called `holdInteractions` has ended, but never synchronously. Call the result to
 * cancel it.
 */
export function afterInteractions(task: () => void): () => void {
  let isCancelled = false;
  waiting.push(() => {
    if (!isCancelled) task();
  });
  setTimeout(runWaiting);
  return () => {
    isCancelled = true;
  };
}
