import type { AjaxFailure } from './AjaxCaller';

/** The server has answered, with a no; without an answer nobody knows. */
export const hasAnswered = (failure: unknown) =>
  Boolean((failure as Partial<AjaxFailure> | undefined)?.status);

/**
 * When a reply is lost after the server has done what was asked, the next try is refused, and so would be all
 * others. A refusal therefore counts only once `isDone` has looked: with a yes, this resolves with nothing.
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
