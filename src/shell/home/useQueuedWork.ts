import { useEffect } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { network } from '../../platform/network';

async function sendQueuedWork() {
  const user = AppHelper.getAppUser();
  if (!user?.allowOffline()) return;
  try {
    const { OfflineHelper } = await import('../../core/offline/OfflineHelper');
    await OfflineHelper.syncAnalytics(user);
  } catch {
    // Its code did not arrive: the work stays queued until the next connection.
  }
}

/** The database is large to load: what a start has to do comes first. */
const PAUSE = 5000;

/** Sends what was learned offline once there is a network again. */
export function useQueuedWork() {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let wasConnected = false;
    const end = network.subscribe(({ isConnected }) => {
      if (isConnected === wasConnected) return;
      wasConnected = isConnected;
      clearTimeout(timer);
      if (isConnected) timer = setTimeout(() => void sendQueuedWork(), PAUSE);
    });
    return () => {
      clearTimeout(timer);
      end();
    };
  }, []);
}
