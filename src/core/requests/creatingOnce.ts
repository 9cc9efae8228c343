import { session } from '../session/session';
import { mayHaveArrived } from './failures';

/**
 * For requests that would create something twice. If the reply to the last try was lost, the next one first
 * looks with `find` for what it would create. `what` names the thing, because several can be in doubt.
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
      // Without a connection nothing was sent: if `find` found something, it would be something else.
      const hasGoneOut = wasOnline || session.getOnlineStatus();
      if (hasGoneOut && mayHaveArrived(failure)) inDoubt.add(what);
      throw failure;
    }
  };
}
