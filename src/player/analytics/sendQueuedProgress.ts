import { AppHelper } from '../../core/AppHelper';
import { OfflineHelper } from '../../core/offline/OfflineHelper';

const PATIENCE = 3000;

/** Sends what was learned offline, so that a module shows it. Takes a long queue no longer than a moment to wait for. */
export async function sendQueuedProgress() {
  const user = AppHelper.getAppUser();
  if (!user?.allowOffline() || !AppHelper.getOnlineStatus()) return;
  await Promise.race([
    OfflineHelper.syncAnalytics(user),
    new Promise((resolve) => setTimeout(resolve, PATIENCE)),
  ]);
}
