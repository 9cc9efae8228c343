/** Milliseconds */
const PATIENCE = 3000;

/** Resolves with undefined if `work` takes longer than people should wait for the server, the queue or its database. */
export const inTime = <Result>(work: Promise<Result>): Promise<Result | undefined> =>
  Promise.race([work, new Promise<undefined>((resolve) => setTimeout(resolve, PATIENCE, undefined))]);
