import { AppHelper } from '../../core/AppHelper';
import { ANDROIDVERSION, PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { requestPermissionForNotifications } from '../../core/permissions/PermissionsHelper';
import { logFailure } from '../../models/logFailure';
import { deviceInfo } from '../../platform/device';
import { type PushMessage, push } from '../../platform/push';
import { showSystemNotificationWhenActive } from './noticeDisplay';
import { followOpenedNotices } from './openedNotices';

const channel = {
  id: 'default',
  name: 'Default Channel',
  description: 'A default channel for notifications',
};

async function prepare(): Promise<void> {
  await push.start(channel);
  const isAsked = PlatformHelper.isAndroid() && Number(PlatformHelper.version) >= ANDROIDVERSION.ANDROID_T;
  // In a browser the home asks, at a press.
  if (isAsked && !deviceInfo.isBrowser) await requestPermissionForNotifications();
}

function receive(message: PushMessage) {
  void showSystemNotificationWhenActive(message);
  // The bell counts what the message told.
  AppEvents.fire('inappnotification:refresh');
}

/** Push messages and notices for as long as the app runs; the result ends them. */
export function startNotifications(): () => void {
  prepare().catch((failure) => logFailure('startNotifications', failure));
  const endOpened = followOpenedNotices();
  // A host app shows its messages itself.
  const endReceived = AppHelper.isInAppIntegration() ? undefined : push.onMessage(receive);
  return () => {
    endOpened();
    endReceived?.();
  };
}
