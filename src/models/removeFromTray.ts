import { AppHelper } from '../core/AppHelper';
import { push } from '../platform/push';
import { logFailure } from './logFailure';
import type { NotificationEntity } from './NotificationEntity';
import { readNotification } from './readNotification';

/** Removes notifications from the phone's tray. Those of a host app lie there, too, so all stay within one. */
export function removeFromTray(isMeant: (notification: NotificationEntity) => boolean): void {
  if (AppHelper.isInAppIntegration()) return;
  push
    .cancel((message) => isMeant(readNotification(message)))
    .catch((failure) => logFailure('removeFromTray', failure));
}
