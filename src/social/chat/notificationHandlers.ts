import { parseJson } from '../../core/lib/parseJson';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';
import type { NotificationHandler } from '../../shell/registry';
import type { Conversation } from './chatTypes';

const openChatWindow = opensScreen('CHAT_WINDOW', ({ chatItemData }) => ({
  conversation: parseJson<Conversation>(chatItemData)!,
  isPushNotification: true,
}));

const navigateToChatView: NotificationHandler = (notification, context, callback) => {
  if (parseJson(notification.chatItemData)) openChatWindow(notification, context, callback);
};

export const notificationHandlers = {
  [notificationEventTypes.CHAT]: navigateToChatView,
};
