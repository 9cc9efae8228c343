import { AppEvents } from '../../core/events/AppEvents';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';
import type { NotificationHandler } from '../../shell/registry';

const openHome = opensScreen('HOME_VIEW');

/** The dashboard shows how the career path stands. */
const updateCareerNotifications: NotificationHandler = (notification, context, callback) => {
  AppEvents.fire('refeshCareerProgression');
  openHome(notification, context, callback);
};

/** Only the web application can answer these. */
const navigateToUpskillingRequest = opensScreen('VIEW_FEATURE_NOT_SUPPORTED');

export const notificationHandlers = {
  [notificationEventTypes.CAREER_REQUEST_APPROVED]: updateCareerNotifications,
  [notificationEventTypes.CAREER_REQUEST_REJECTED]: updateCareerNotifications,
  [notificationEventTypes.CAREER_UPSKILLING_REQUEST]: navigateToUpskillingRequest,
};
