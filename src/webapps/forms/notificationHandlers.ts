import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';
import type { NotificationHandler } from '../../shell/registry';

const openForm = opensScreen('FLE_WEB_EXTERNAL_PAGE_VIEW', ({ eventData, actionUrl }) => ({
  isFromDeepLinking: true,
  formData: String(eventData.redirectURL || actionUrl)
    .replace(/^\//, '')
    .replace(/^forms\//, ''),
}));

const navigateToFormResponse: NotificationHandler = (notification, context, callback) => {
  if (notification.eventData.redirectURL || notification.actionUrl) openForm(notification, context, callback);
};

export const notificationHandlers = {
  [notificationEventTypes.FORM_RESPONSE]: navigateToFormResponse,
};
