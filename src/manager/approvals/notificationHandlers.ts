import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';
import type { NotificationHandler } from '../../shell/registry';

const openRequests = opensScreen('APPROVAL_MODULE_LIST', ({ entityId, eventData }) => ({
  isLearner: true,
  defaultTabIndex: 0,
  filterEntityId: Number.parseInt(String(entityId || eventData.entityId), 10),
}));

const navigateToViewRequestStatus: NotificationHandler = (notification, context, callback) => {
  // The last approval also enrols the learner.
  fireRefreshEvents('enrolled');
  openRequests(notification, context, callback);
};

export const notificationHandlers = {
  [notificationEventTypes.APPROVAL_REQUEST_STATUS]: navigateToViewRequestStatus,
};
