import { AppEvents } from '../../core/events/AppEvents';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import type { NotificationHandler } from '../registry';
import { FreshChatHelper } from '../session/FreshChatHelper';
import { opensScreen } from './opensScreen';
import { PushNotificationsHelper } from './PushNotificationsHelper';

const navigateToFreshChat: NotificationHandler = () => void FreshChatHelper.showConversationsList();

const countAdoptionClick: NotificationHandler = ({ eventData }, _, callback) => {
  PushNotificationsHelper.logAdoptionLogger(eventData, 'click');
  callback();
};

const showEnrolledReportees: NotificationHandler = ({ eventData, notificationText }, _, callback) =>
  AppEvents.fire('notification:pushNotificationModalOverlay', {
    eventData,
    title: notificationText,
    onClose: callback,
  });

// The notification centre shows these two notifications in a box.
const navigateToOjtMenteeCompletedModal = opensScreen('NOTIFICATION_VIEW', (notification) => ({
  fromOjtCompleteModule: true,
  notification,
}));
const navigateToJourneyCompletionPointsModal = opensScreen('NOTIFICATION_VIEW', (notification) => ({
  fromJourneyCompletionPointsModal: true,
  notification,
}));

export const notificationHandlers = {
  freshchat_user: navigateToFreshChat,
  [notificationEventTypes.ADOPTION]: countAdoptionClick,
  [notificationEventTypes.VIEW_ENROLLED_REPORTEES]: showEnrolledReportees,
  [notificationEventTypes.OJT_COMPLETE]: navigateToOjtMenteeCompletedModal,
  [notificationEventTypes.JOURNEY_COMPLETED]: navigateToJourneyCompletionPointsModal,
};
