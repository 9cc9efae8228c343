import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';

const navigateToViewRequestStatus = opensScreen('APPROVAL_MODULE_LIST', ({ entityId, eventData }) => ({
  isLearner: true,
  defaultTabIndex: 0,
  filterEntityId: Number.parseInt(String(entityId || eventData.entityId), 10),
}));

export const notificationHandlers = {
  [notificationEventTypes.APPROVAL_REQUEST_STATUS]: navigateToViewRequestStatus,
};
