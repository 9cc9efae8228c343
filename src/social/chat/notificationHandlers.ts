import { parseJson } from '../../core/lib/parseJson';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';
import type { NotificationHandler } from '../../shell/registry';

const openChatWindow = opensScreen('CHAT_WINDOW', ({ chatItemData }) => ({
  conversation: parseJson(chatItemData),
  isPushNotification: true,
}));

const navigateToChatView: NotificationHandler = (notification, context, callback) => {
  if (parseJson(notification.chatItemData)) openChatWindow(notification, context, callback);
};

export const notificationHandlers = {
  [notificationEventTypes.CHAT]: navigateToChatView,
};
