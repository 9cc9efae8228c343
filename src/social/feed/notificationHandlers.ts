import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';

const navigateToBuzzView = opensScreen('BUZZ_VIEW', ({ entityId, eventData }) => ({
  buzzDetails: {
    buzzPostId: eventData.buzzPostId ?? entityId,
    programId: eventData.programId,
    contextId: 0,
  },
}));

export const notificationHandlers = {
  [notificationEventTypes.BUZZ_POST_CREATED]: navigateToBuzzView,
  [notificationEventTypes.BUZZ_POST_COMMENT_RECEIVED]: navigateToBuzzView,
};
