import { AppHelper } from '../../core/AppHelper';
import { OfflineHelper } from '../../core/offline/OfflineHelper';

const PATIENCE = 3000;

/**
 * Sends progress that was made offline, so that the server's next reply includes it. Does not wait longer
 * than `PATIENCE`, because the queue may be long. `activityId` is the activity that opens next.
 */
export async function sendQueuedProgress(activityId?: number) {
  const user = AppHelper.getAppUser();
  if (!user?.allowOffline() || !AppHelper.getOnlineStatus()) return;
  await Promise.race([
    OfflineHelper.syncAnalytics(user, activityId),
    new Promise((resolve) => setTimeout(resolve, PATIENCE)),
  ]);
}
