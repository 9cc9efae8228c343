import { AppHelper } from '../../core/AppHelper';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import type { AppUser } from '../../core/session/types';
import { inTime } from './inTime';
import { awaitUsage } from './usageUnderWay';

async function ifOnline(send: (user: AppUser) => Promise<unknown>) {
  const user = AppHelper.getAppUser();
  if (user?.allowOffline() && AppHelper.getOnlineStatus()) await inTime(send(user));
}

/**
 * Sends progress that was made offline, so that the server's next reply includes it. Nobody waits until
 * all is sent, because the queue may be long. `activityId` is the activity that opens next.
 */
export const sendQueuedProgress = (activityId?: number) =>
  ifOnline((user) => OfflineHelper.syncAnalytics(user, activityId));

/** The same before a module opens: it may require another one, which the learner has completed a moment ago. */
export const sendAllProgress = () =>
  ifOnline((user) => Promise.all([awaitUsage(), OfflineHelper.syncAnalytics(user)]));

/** Sends the queue only if it holds progress of this activity: sending the rest may take a long time. */
export const sendProgressOf = (activityId: number) =>
  ifOnline(async (user) => {
    await awaitUsage(activityId);
    if (await OfflineHelper.hasQueuedWorkOf(activityId)) await OfflineHelper.syncAnalytics(user, activityId);
  });
