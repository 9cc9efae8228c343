import { type Moment, passedSince, thisMoment } from '../core/dates/measuredTime';
import { LAG } from '../core/requests/ownWrites';
import { session } from '../core/session/session';
import type { AppUser } from '../core/session/types';

/** By module id. They can't be stored as own writes, because each reset deletes those. */
const resets = new WeakMap<AppUser, Record<string, Moment>>();

export function rememberModuleReset(moduleId: number) {
  const user = session.getAppUser();
  resets.set(user, { ...resets.get(user), [moduleId]: thisMoment() });
}

/**
 * Whether a reply that was asked for at this moment may still have the progress from before a reset. With a `lag` of 0:
 * whether the module has been reset since.
 */
export function mayPrecedeReset(moduleId: number | string, asked: Moment, lag = LAG): boolean {
  const reset = resets.get(session.getAppUser())?.[moduleId];
  return reset !== undefined && passedSince(reset) - passedSince(asked) < lag;
}
