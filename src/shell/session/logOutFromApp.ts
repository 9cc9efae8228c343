import { AppHelper } from '../../core/AppHelper';
import { HTTP_STATUS_CODES } from '../../core/requests/statusCodes';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { ApplicationInsightsHelper } from '../../core/telemetry/ApplicationInsightsHelper';
import { googleAccounts } from '../../platform/accounts';
import { links } from '../../platform/links';
import { push } from '../../platform/push';
import { followedNotificationKey } from '../notifications/followedNotificationKey';
import { deleteFCMInstance } from './deleteFCMInstance';
import { forgetSession, stopSession } from './endOfSession';
import { IntercomHelper } from './IntercomHelper';
import { endSessionServices } from './sessionServices';
import { TelemetryEventNames } from './TelemetryEventNames';
import { UserSessionHelper } from './UserSessionHelper';
import { removeKeys, removeUserData } from './userData';

/**
 * Marks the notification that opened the app as followed, so that it does not open again for the next person.
 */
async function rememberLaunchNotification() {
  const message = await push.getLaunchMessage();
  const { keyLastInitialNotificationId } = StorageHelper.keys;
  if (message) await StorageHelper.setItem(keyLastInitialNotificationId, followedNotificationKey(message));
}

/** Ends the session on the server. A 401 is fine: the server no longer knows the session. */
async function endServerSession() {
  try {
    await UserSessionHelper.updateUserSession(true);
  } catch (status) {
    if (status !== HTTP_STATUS_CODES.UNAUTHORIZED) throw status;
  }
}

/**
 * Ends the session on this device. Resolves true when it has ended, and rejects with false when it has not.
 * The caller then opens the login screen and dispatches `logOut`.
 */
export async function logOutFromApp(skipSessionUpdate = false): Promise<true> {
  // Only the host app can log out. Until then, the session continues, even on the server.
  if (AppHelper.isInAppIntegration()) throw false;
  // From now on, the user is not told when another request is refused.
  stopSession();
  rememberLaunchNotification().catch(() => undefined);
  let isPushDeleted: boolean;
  try {
    if (!skipSessionUpdate) await endServerSession();
    // What follows may take seconds. If the app is closed before it ends, the next start must let nobody in.
    await removeKeys();
    isPushDeleted = (await deleteFCMInstance()) === true;
    await endSessionServices();
    await IntercomHelper.logout().catch(() => undefined);
    if (AppHelper.isGlaivithLimited()) googleAccounts.signOut().catch(() => undefined);
    // Until they ended, the services may have stored something again.
    await removeKeys();
  } catch {
    UserSessionHelper.setUserLoggedInStatus(true);
    throw false;
  }
  // The link that started the app may contain a sign-in token.
  links.forgetLaunchUrl();
  ApplicationInsightsHelper.trackEvent(TelemetryEventNames.LOGOUT);
  ApplicationInsightsHelper.clearUserContext();
  forgetSession();
  await removeUserData();
  // Nothing is left for the next sign-in to delete.
  if (isPushDeleted) await StorageHelper.deleteItem(StorageHelper.keys.keySessionOwner);
  return true;
}
