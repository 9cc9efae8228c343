import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';

const navigateToOjtAttendScreen = opensScreen('OJT_TAB_VIEW', () => ({ isFromNotification: true }));

export const notificationHandlers = {
  [notificationEventTypes.OJT_ASSIGNED]: navigateToOjtAttendScreen,
};
