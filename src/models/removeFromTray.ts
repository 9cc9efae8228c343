import { AppHelper } from '../core/AppHelper';
import { push } from '../platform/push';
import { logFailure } from './logFailure';
import type { NotificationEntity } from './NotificationEntity';
import { readNotification } from './readNotification';

/**
 * Removes notifications from the phone's tray. Within a host app, all of them stay: the host's own are there,
 * too.
 */
export function removeFromTray(isMeant: (notification: NotificationEntity) => boolean): void {
  if (AppHelper.isInAppIntegration()) return;
  push
    .cancel((message) => isMeant(readNotification(message)))
    .catch((failure) => logFailure('removeFromTray', failure));
}
