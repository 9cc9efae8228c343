import { hasReply } from './failures';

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
    if (hasReply(failure) && (await isDone().catch(() => false))) return undefined;
    throw failure;
  }
}
