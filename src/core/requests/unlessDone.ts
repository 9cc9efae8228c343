import type { AjaxFailure } from './AjaxCaller';

/** Whether the server has replied at all. Without a reply, nobody knows if it has done what was asked. */
export const hasAnswered = (failure: unknown) =>
  Boolean((failure as Partial<AjaxFailure> | undefined)?.status);

/**
 * For requests that a server takes only once. If its reply was lost, it refuses every further try. So after a
 * refusal, `isDone` checks whether the first try has worked; if so, this resolves with undefined.
 */
export async function unlessDone<Reply>(
  asked: Promise<Reply>,
  isDone: () => Promise<boolean>,
): Promise<Reply | undefined> {
  try {
    return await asked;
  } catch (failure) {
    if (hasAnswered(failure) && (await isDone().catch(() => false))) return undefined;
    throw failure;
  }
}
