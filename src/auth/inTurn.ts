let last: Promise<unknown> = Promise.resolve();

/** Sign-ins ask the servers one after another: two at once would mix up their addresses and tokens. */
export function inTurn<Result>(ask: () => Promise<Result>): Promise<Result> {
  const own = last.then(ask);
  last = own.catch(() => undefined);
  return own;
}
