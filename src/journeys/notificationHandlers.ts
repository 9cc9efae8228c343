import { notificationEventTypes } from '../models/notificationEventTypes';
import { opensScreen } from '../shell/notifications/opensScreen';
import type { NotificationHandler } from '../shell/registry';

const openJourneys = opensScreen('JOURNEY_TAB_VIEW');
const navigateToAssignedJourney: NotificationHandler = (notification, context, callback) => {
  if (Object.keys(notification.eventData).length === 0) return;
  openJourneys(notification, context, callback);
};

export const notificationHandlers = {
  [notificationEventTypes.JOURNEY_ASSIGNED]: navigateToAssignedJourney,
};
