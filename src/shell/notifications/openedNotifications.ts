import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { httpClient } from '../../core/requests/httpClient';
import { HTTP_STATUS_CODES } from '../../core/requests/statusCodes';
import { exceptPages } from '../../core/requests/transport';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { readNotification } from '../../models/readNotification';
import { type PushMessage, push } from '../../platform/push';
import { afterInteractions } from '../../ui/interactions';
import { navigationRef } from '../navigation/navigationRef';
import { hasOpenWork } from '../navigation/openActivities';
import { RouteNames } from '../RouteNames';
import { allFeatures } from '../registry';
import { AccountApiPaths } from '../session/AccountApiPaths';
import { provideSessionService } from '../session/sessionServices';
import { signInWithStoredCredentials } from '../session/signInWithStoredCredentials';
import { followedNotificationKey } from './followedNotificationKey';
import { clearQueuedChanges, fireQueuedChanges } from './notificationChanges';
import { PushNotificationsHelper } from './PushNotificationsHelper';

const { ADOPTION, VIEW_ENROLLED_REPORTEES } = notificationEventTypes;

/** How long the server has for its answer, in milliseconds. */
const PATIENCE = 5000;

let waiting: (() => void) | null = null;
/** The notification that was followed last. */
let latest: PushMessage | null = null;
/**
 * Opens a notification again that was tapped without a network: its page may only have said that it isn't
 * available. Called after the next sign-in.
 */
let openedOffline: (() => void) | null = null;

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
  // People who have begun something else since are no longer waiting for that page.
  if (hasOpenWork()) openedOffline = null;
  if (!isHomeOpen()) return;
  const follow = waiting ?? (AppHelper.isTokenAwaited() ? null : openedOffline);
  waiting = null;
  follow?.();
}

/** The waiting notification was meant for the last person. */
export function forgetWaitingNotification() {
  waiting = null;
  latest = null;
  openedOffline = null;
  clearQueuedChanges();
}

const { keyLastInitialNotificationId, keyLastInitialNotificationData } = StorageHelper.keys;

/** The phone names the last tapped notification again when the app restarts or gets a new window. */
const remember = (message: PushMessage) =>
  void StorageHelper.setItem(keyLastInitialNotificationId, followedNotificationKey(message));

function openNotification(message: PushMessage) {
  remember(message);
  openedOffline = AppHelper.isTokenAwaited() ? () => openNotification(message) : null;
  PushNotificationsHelper.notify(message);
}

/**
 * Whether a sign-in with the stored credentials would reach the server. Being online doesn't prove that, but
 * a refusal does.
 */
function isServerAnswering(): Promise<boolean> {
  const url = AppHelper.getApiUrl(AccountApiPaths.UPDATE_USER_SESSION);
  return exceptPages(httpClient.postJson(url, { isLoggedOut: false }, { timeout: PATIENCE })).then(
    ({ status }) => status < HTTP_STATUS_CODES.BAD_GATEWAY,
    () => false,
  );
}

/**
 * For somebody who came in without a network, to whom most pages would only say that they aren't available:
 * signs them in first. If that can't work yet, or would close what they are in the middle of, the
 * notification opens as it is.
 */
async function openSignedIn(message: PushMessage) {
  const isAnswering = await isServerAnswering();
  if (latest !== message) return;
  AppEvents.fire('screen:makeRoom');
  afterInteractions(() => {
    if (latest !== message) return;
    const canSignIn = isAnswering && AppHelper.isTokenAwaited() && isHomeOpen() && !hasOpenWork();
    const open = () => openNotification(message);
    if (!canSignIn) {
      followAtHome(open);
      return;
    }
    waiting = open;
    signInWithStoredCredentials(navigationRef);
  });
}

function follow(message: PushMessage) {
  latest = message;
  if (AppHelper.isTokenAwaited()) void openSignedIn(message);
  else openNotification(message);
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
  } else followAtHome(() => follow(message));
}

/** Follows each tapped notification once. Returns the function that ends this. */
export function followOpenedNotifications(): () => void {
  const open = (message: PushMessage) => followAtHome(() => follow(message));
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
