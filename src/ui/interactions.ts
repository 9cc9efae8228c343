const holders = new Set<symbol>();
const waiting: (() => void)[] = [];

const runWaiting = () => {
  while (holders.size === 0 && waiting.length > 0) waiting.shift()!();
};

/** Something that should not be disturbed is under way (an open box, a running animation) until the result is called. */
export function holdInteractions(): () => void {
  const holder = Symbol();
  holders.add(holder);
  return () => {
    if (holders.delete(holder) && holders.size === 0) setTimeout(runWaiting);
  };
}

/** Runs a task once nothing is under way any more, never at once; the result cancels it. */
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
