import { type Moment, passedSince, thisMoment } from '../core/dates/measuredTime';
import { AppEvents } from '../core/events/AppEvents';
import { LAG } from '../core/requests/ownWrites';
import { session } from '../core/session/session';
import type { AppUser } from '../core/session/types';
import type { OpenModule } from './module/openingOf';

/** By module id. They can't be stored as own writes, because each reset deletes those. */
const resets = new WeakMap<AppUser, Record<string, Moment>>();

export function rememberModuleReset(moduleId: number) {
  const user = session.getAppUser();
  resets.set(user, { ...resets.get(user), [moduleId]: thisMoment() });
}
AppEvents.bind('module:reset', rememberModuleReset);

/** Whether a reply that was asked for at this moment may still have the progress from before a reset. */
export function mayPrecedeReset(moduleId: number | string, asked: Moment, lag = LAG): boolean {
  const reset = resets.get(session.getAppUser())?.[moduleId];
  return reset !== undefined && passedSince(reset) - passedSince(asked) < lag;
}

/** Whether the module has been reset since it was loaded, or since another moment. */
export const wasReset = ({ module, isHostedModule, loadedAt }: OpenModule, since = loadedAt): boolean =>
  // A partner's module may have the same id as one of ours.
  !isHostedModule && mayPrecedeReset(module.moduleId, since, 0);
