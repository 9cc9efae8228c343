import { AppHelper } from '../../core/AppHelper';
import { ANDROIDVERSION, PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { requestPermissionForNotifications } from '../../core/permissions/PermissionsHelper';
import { logFailure } from '../../models/logFailure';
import { readNotification } from '../../models/readNotification';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { type PushMessage, push } from '../../platform/push';
import { showSystemNotificationWhenActive } from './noticeDisplay';
import { queueNotificationChange } from './notificationChanges';
import { followOpenedNotifications } from './openedNotifications';

const channel = {
  id: 'default',
  name: 'Default Channel',
  description: 'A default channel for notifications',
};

async function prepare(): Promise<void> {
  await push.start(channel);
  const isAsked = PlatformHelper.isAndroid() && Number(PlatformHelper.version) >= ANDROIDVERSION.ANDROID_T;
  // Browsers allow this question only after a press, so the home asks it there.
  if (isAsked && !deviceInfo.isBrowser) await requestPermissionForNotifications();
}

function receive(message: PushMessage) {
  void showSystemNotificationWhenActive(message);
  queueNotificationChange(readNotification(message));
  // Updates the unread count at the bell.
  AppEvents.fire('inappnotification:refresh');
}

/** Phones also start the app in the background, for a message: the badge stays until people see the app. */
function clearBadge() {
  if (appState.current() !== 'active') return;
  push.clearBadge().catch((failure) => logFailure('startNotifications', failure));
}

/** Starts push messages and notifications. Returns the function that ends them. */
export function startNotifications(): () => void {
  prepare().catch((failure) => logFailure('startNotifications', failure));
  const endings = [followOpenedNotifications()];
  // An app that hosts this one shows its messages itself, and has its own number on the icon.
  if (!AppHelper.isInAppIntegration()) {
    endings.push(push.onMessage(receive), appState.subscribe(clearBadge));
    clearBadge();
  }
  return () => {
    for (const end of endings) end();
  };
}
