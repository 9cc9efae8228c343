import { useEffect } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { appState } from '../../platform/appState';
import { network } from '../../platform/network';

/** Sends the offline queue. Returns true when requests are left for another try. */
async function sendQueuedWork(): Promise<boolean> {
  const user = AppHelper.getAppUser();
  if (!user?.allowOffline()) return false;
  try {
    const { OfflineHelper } = await import('../../core/offline/OfflineHelper');
    await OfflineHelper.syncAnalytics(user);
    return await OfflineHelper.hasQueuedWork();
  } catch {
    // The code of the offline queue could not be loaded.
    return true;
  }
}

/** Milliseconds before the queue is sent: its database is slow to load, and start-up work goes first. */
const PAUSE = 5000;
/** While the server does not take the queue, each pause is three times as long as the last, up to an hour. */
const LONGER = 3;
const LONGEST = 3_600_000;

/**
 * Sends the offline queue as soon as there is a connection, and whenever something new is queued. What is left
 * is also tried again when the app comes to the front.
 */
export function useQueuedWork() {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let wasConnected = false;
    let isWorkLeft = false;
    const sendAfter = (pause: number) => {
      clearTimeout(timer);
      const own = setTimeout(async () => {
        isWorkLeft = await sendQueuedWork();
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
    const endAppState = appState.subscribe((state) => {
      if (state === 'active' && isWorkLeft) sendSoon();
    });
    AppEvents.bind('offline:queued', sendSoon);
    return () => {
      stop();
      end();
      endAppState();
      AppEvents.unbind('offline:queued', sendSoon);
    };
  }, []);
}
