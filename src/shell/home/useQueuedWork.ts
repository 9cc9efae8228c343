import { useEffect } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { network } from '../../platform/network';

async function sendQueuedWork() {
  const user = AppHelper.getAppUser();
  if (!user?.allowOffline()) return;
  const { OfflineHelper } = await import('../../core/offline/OfflineHelper');
  await OfflineHelper.syncAnalytics(user);
}

/** Sends what was learned offline as soon as there is a network again. */
export function useQueuedWork() {
  useEffect(() => {
    let wasConnected = false;
    return network.subscribe(({ isConnected }) => {
      if (isConnected && !wasConnected) void sendQueuedWork().catch(() => {});
      wasConnected = isConnected;
    });
  }, []);
}
