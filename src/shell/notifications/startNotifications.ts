import { AppHelper } from '../../core/AppHelper';
import { ANDROIDVERSION, PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { requestPermissionForNotifications } from '../../core/permissions/PermissionsHelper';
import { logFailure } from '../../models/logFailure';
import { deviceInfo } from '../../platform/device';
import { type PushMessage, push } from '../../platform/push';
import { showSystemNotificationWhenActive } from './noticeDisplay';
import { queueNotificationChange } from './notificationChanges';
import { followOpenedNotifications } from './openedNotifications';
import { readNotification } from './readNotification';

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

/** Starts push messages and notifications. Returns the function that ends them. */
export function startNotifications(): () => void {
  prepare().catch((failure) => logFailure('startNotifications', failure));
  const endOpened = followOpenedNotifications();
  // An app that hosts this one shows its messages itself.
  const endReceived = AppHelper.isInAppIntegration() ? undefined : push.onMessage(receive);
  return () => {
    endOpened();
    endReceived?.();
  };
}
