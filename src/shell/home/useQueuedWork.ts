import { useEffect } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { network } from '../../platform/network';

/** Whether something is left for another try. */
async function sendQueuedWork(): Promise<boolean> {
  const user = AppHelper.getAppUser();
  if (!user?.allowOffline()) return false;
  try {
    const { OfflineHelper } = await import('../../core/offline/OfflineHelper');
    await OfflineHelper.syncAnalytics(user);
    return await OfflineHelper.hasQueuedWork();
  } catch {
    // Its code did not arrive.
    return true;
  }
}

/** The database is large to load: what a start has to do comes first. */
const PAUSE = 5000;
/** What the server does not take now is tried more and more seldom. */
const LONGER = 3;
const LONGEST = 3_600_000;

/** Sends what was learned offline once there is a network again, and what was queued since. */
export function useQueuedWork() {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let wasConnected = false;
    const sendAfter = (pause: number) => {
      clearTimeout(timer);
      const own = setTimeout(async () => {
        const isWorkLeft = await sendQueuedWork();
        if (isWorkLeft && timer === own) sendAfter(Math.min(pause * LONGER, LONGEST));
      }, pause);
      timer = own;
    };
    const stop = () => {
      clearTimeout(timer);
      timer = undefined;
    };
    const sendSoon = () => {
      if (wasConnected) sendAfter(PAUSE);
    };
    const end = network.subscribe(({ isConnected }) => {
      if (isConnected === wasConnected) return;
      wasConnected = isConnected;
      stop();
      sendSoon();
    });
    AppEvents.bind('offline:queued', sendSoon);
    return () => {
      stop();
      end();
      AppEvents.unbind('offline:queued', sendSoon);
    };
  }, []);
}
