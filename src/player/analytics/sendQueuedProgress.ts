import { AppHelper } from '../../core/AppHelper';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import type { AppUser } from '../../core/session/types';

/** Milliseconds */
export const PATIENCE = 3000;

async function inTime(send: (user: AppUser) => Promise<unknown>) {
  const user = AppHelper.getAppUser();
  if (!user?.allowOffline() || !AppHelper.getOnlineStatus()) return;
  await Promise.race([send(user), new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
}

/**
 * Sends progress that was made offline, so that the server's next reply includes it. Does not wait longer
 * than `PATIENCE`, because the queue may be long. `activityId` is the activity that opens next.
 */
export const sendQueuedProgress = (activityId?: number) =>
  inTime((user) => OfflineHelper.syncAnalytics(user, activityId));

/** The same, but only if the queue holds progress of this activity: what else is in it may take long each time. */
export const sendProgressOf = (activityId: number) =>
  inTime(async (user) => {
    if (await OfflineHelper.hasQueuedWork(activityId)) await OfflineHelper.syncAnalytics(user, activityId);
  });
