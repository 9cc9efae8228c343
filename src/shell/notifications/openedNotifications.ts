import { AppHelper } from '../../core/AppHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { readNotification } from '../../models/readNotification';
import { type PushMessage, push } from '../../platform/push';
import { navigationRef } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import { allFeatures } from '../registry';
import { provideSessionService } from '../session/sessionServices';
import { followedNotificationKey } from './followedNotificationKey';
import { clearQueuedChanges, fireQueuedChanges } from './notificationChanges';
import { PushNotificationsHelper } from './PushNotificationsHelper';

const { ADOPTION, VIEW_ENROLLED_REPORTEES } = notificationEventTypes;

let waiting: (() => void) | null = null;

function isHomeOpen(): boolean {
  const root = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  if (!root) return false;
  const screen = navigationRef.getCurrentRoute()?.name ?? '';
  const outside: string[] = [RouteNames.DRAWER_HOME_VIEW, RouteNames.DRAWER_HOME_ITEM];
  return root.routes[root.index].name === RouteNames.DRAWER_HOME_VIEW && !outside.includes(screen);
}

/** Nothing can be opened before the sign-in. The last tapped notification waits until the home is open. */
function followAtHome(follow: () => void) {
  waiting = follow;
  followWaiting();
}

function followWaiting() {
  fireQueuedChanges();
  if (!waiting || !isHomeOpen()) return;
  const follow = waiting;
  waiting = null;
  follow();
}

/** What waits was meant for the last person. */
export function forgetWaitingNotification() {
  waiting = null;
  clearQueuedChanges();
}

const { keyLastInitialNotificationId, keyLastInitialNotificationData } = StorageHelper.keys;

/** The phone names the last tapped notification again when the app restarts or gets a new window. */
const remember = (message: PushMessage) =>
  void StorageHelper.setItem(keyLastInitialNotificationId, followedNotificationKey(message));

function openNotification(message: PushMessage) {
  remember(message);
  PushNotificationsHelper.notify(message);
}

/** Follows the notification whose tap has started the app, unless it was followed before. */
async function followLaunchNotification(): Promise<void> {
  const message = await push.getLaunchMessage();
  if (!message) return;
  if ((await StorageHelper.getItemOrNull(keyLastInitialNotificationId)) === followedNotificationKey(message))
    return;
  const { eventType, eventData, notificationText } = readNotification(message);
  if (eventType === ADOPTION) {
    await allFeatures();
    openNotification(message);
  } else if (eventType === VIEW_ENROLLED_REPORTEES) {
    // The home shows this after its other pop-ups, so that it does not cover one of them.
    const record = { eventType, eventData, title: notificationText };
    await StorageHelper.setItem(keyLastInitialNotificationData, record);
    remember(message);
  } else followAtHome(() => openNotification(message));
}

/** Follows each tapped notification once. Returns the function that ends this. */
export function followOpenedNotifications(): () => void {
  const open = (message: PushMessage) => followAtHome(() => openNotification(message));
  const endings = [push.onOpened(open), navigationRef.addListener('state', followWaiting)];
  provideSessionService('openedNotifications', {
    isAvailable: () => true,
    start: () => undefined,
    end: forgetWaitingNotification,
  });
  if (!AppHelper.isInAppIntegration()) void followLaunchNotification();
  return () => {
    for (const end of endings) end();
  };
}
