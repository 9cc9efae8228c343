import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';

const navigateToContestAndBadges = opensScreen('CONTEST_VIEW', (notification) => ({ notification }));

export const notificationHandlers = {
  [notificationEventTypes.CONTEST_AND_BADGES]: navigateToContestAndBadges,
};
