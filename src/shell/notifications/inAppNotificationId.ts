import { AppHelper } from '../../core/AppHelper';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { notificationEventTypes } from '../../models/notificationEventTypes';

/**
 * The id that the notification centre has for a push message. Messages do not contain it; for these types it
 * can be built, for all others it is null.
 */
export function inAppNotificationId(notification: NotificationEntity): string | null {
  const { entityId, eventType, updatedOn } = notification;
  const ending = `${updatedOn.split('.', 1)[0].replace(/\D/g, '')}~${entityId}~${eventType}`;
  switch (eventType) {
    case notificationEventTypes.CAREER_REQUEST_APPROVED:
    case notificationEventTypes.CAREER_REQUEST_REJECTED:
    case notificationEventTypes.CAREER_UPSKILLING_REQUEST:
      return `razidero~${entityId}-${ending}`;
    case notificationEventTypes.REPORTEE_ASSESSMENT_REQUEST:
      return `duvivevizaz~${AppHelper.getAppUser()?.userId}-${ending}`;
    default:
      return null;
  }
}
