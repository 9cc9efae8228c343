import { AppEvents } from '../core/events/AppEvents';
import { notificationEventTypes } from '../models/notificationEventTypes';
import { opensScreen } from '../shell/notifications/opensScreen';
import type { NotificationHandler } from '../shell/registry';

const openForm = opensScreen('FLE_WEB_EXTERNAL_PAGE_VIEW', ({ eventData, actionUrl }) => ({
  isFromDeepLinking: true,
  formData: String(eventData.redirectURL || actionUrl)
    .replace(/^\//, '')
    .replace(/^forms\//, ''),
}));
const navigateToFormResponse: NotificationHandler = (notification, context, callback) => {
  if (notification.eventData.redirectURL || notification.actionUrl) openForm(notification, context, callback);
};

const openHome = opensScreen('HOME_VIEW');
/** The dashboard shows how the career path stands. */
const updateCareerNotifications: NotificationHandler = (notification, context, callback) => {
  AppEvents.fire('refeshCareerProgression');
  openHome(notification, context, callback);
};

/** Only the web application can answer these. */
const navigateToUpskillingRequest = opensScreen('VIEW_FEATURE_NOT_SUPPORTED');

export const notificationHandlers = {
  [notificationEventTypes.FORM_RESPONSE]: navigateToFormResponse,
  [notificationEventTypes.CAREER_REQUEST_APPROVED]: updateCareerNotifications,
  [notificationEventTypes.CAREER_REQUEST_REJECTED]: updateCareerNotifications,
  [notificationEventTypes.CAREER_UPSKILLING_REQUEST]: navigateToUpskillingRequest,
};
