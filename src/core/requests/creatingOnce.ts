import { session } from '../session/session';
import type { AjaxFailure } from './AjaxCaller';
import { HTTP_STATUS_CODES } from './statusCodes';

const { BAD_GATEWAY } = HTTP_STATUS_CODES;

/** What stands before the server may have given up while that went on. */
export const mayHaveArrived = (failure: unknown) => {
  const { status } = (failure ?? {}) as Partial<AjaxFailure>;
  return !status || status >= BAD_GATEWAY;
};

/**
 * For what a second try would create twice. While nobody knows whether the last try has reached the server, since its
 * reply was lost, the next one first looks for what it would create. `what` tells one such thing from the others.
 */
export function creatingOnce() {
  const inDoubt = new Set<string>();
  return async <Created>(
    what: string,
    create: () => Promise<Created>,
    find: () => Promise<Created | undefined>,
  ): Promise<Created> => {
    const found = inDoubt.has(what) ? await find() : undefined;
    inDoubt.delete(what);
    if (found !== undefined) return found;
    const wasOnline = session.getOnlineStatus();
    try {
      return await create();
    } catch (failure) {
      // Without a connection nothing went out: what looks like it is something else.
      const hasGoneOut = wasOnline || session.getOnlineStatus();
      if (hasGoneOut && mayHaveArrived(failure)) inDoubt.add(what);
      throw failure;
    }
  };
}
