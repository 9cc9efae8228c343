/** Returns a function that runs one task at a time. A task that fails doesn't keep the next one from running. */
export function createTaskQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <Result>(run: () => Promise<Result>): Promise<Result> => {
    const own = last.then(run);
    last = own.catch(() => undefined);
    return own;
  };
}
