import { AppHelper } from '../../core/AppHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { type PushMessage, push } from '../../platform/push';
import { navigationRef } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import { allFeatures } from '../registry';
import { provideSessionService } from '../session/sessionServices';
import { noticeName } from './noticeName';
import { PushNotificationsHelper } from './PushNotificationsHelper';
import { readNotification } from './readNotification';

const { ADOPTION, VIEW_ENROLLED_REPORTEES } = notificationEventTypes;

let waiting: (() => void) | null = null;

function isHomeOpen(): boolean {
  const root = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  if (!root) return false;
  const screen = navigationRef.getCurrentRoute()?.name ?? '';
  const outside: string[] = [RouteNames.DRAWER_HOME_VIEW, RouteNames.DRAWER_HOME_ITEM];
  return root.routes[root.index].name === RouteNames.DRAWER_HOME_VIEW && !outside.includes(screen);
}

/** Before somebody is signed in there is nowhere to go: the last notice that was tapped waits for that. */
function followAtHome(follow: () => void) {
  waiting = follow;
  followWaiting();
}

function followWaiting() {
  if (!waiting || !isHomeOpen()) return;
  const follow = waiting;
  waiting = null;
  follow();
}

/** Follows the notice whose tap started the app, once, however often the app's code starts. */
async function followLaunchNotice(): Promise<void> {
  const message = await push.getLaunchMessage();
  const { keyLastInitialNotificationId, keyLastInitialNotificationData } = StorageHelper.keys;
  if (!message) return;
  const notice = noticeName(message);
  if ((await StorageHelper.getItemOrNull(keyLastInitialNotificationId)) === notice) return;
  const remember = () => void StorageHelper.setItem(keyLastInitialNotificationId, notice);
  const follow = () => {
    remember();
    PushNotificationsHelper.notify(message);
  };
  const { eventType, eventData, notificationText } = readNotification(message);
  if (eventType === ADOPTION) {
    await allFeatures();
    follow();
  } else if (eventType === VIEW_ENROLLED_REPORTEES) {
    // The home's queue of pop-ups takes it from there, so that it does not cover another one.
    const record = { eventType, eventData, title: notificationText };
    await StorageHelper.setItem(keyLastInitialNotificationData, record);
    remember();
  } else followAtHome(follow);
}

/** Follows every notice that is tapped, one time each, until the result is called. */
export function followOpenedNotices(): () => void {
  const open = (message: PushMessage) => followAtHome(() => PushNotificationsHelper.notify(message));
  const endings = [push.onOpened(open), navigationRef.addListener('state', followWaiting)];
  provideSessionService('openedNotices', {
    isAvailable: () => true,
    start: () => undefined,
    // It was meant for who has just logged out.
    end: () => {
      waiting = null;
    },
  });
  if (!AppHelper.isInAppIntegration()) void followLaunchNotice();
  return () => {
    for (const end of endings) end();
  };
}
