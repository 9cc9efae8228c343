import { parseJson } from '../../core/lib/parseJson';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';
import type { NotificationHandler } from '../../shell/registry';
import { toConversation } from './conversationRecords';

/** Other apps can fake a notification. So it only says which conversation to open, not who is in it. */
export function readIds(chatItemData: string) {
  const { itemId, isTeam } = toConversation(parseJson(chatItemData));
  return { itemId, isTeam, name: '' };
}

const openChatWindow = opensScreen('CHAT_WINDOW', ({ chatItemData }) => ({
  conversation: readIds(chatItemData),
  isPushNotification: true,
}));

const navigateToChatView: NotificationHandler = (notification, context, callback) => {
  if (readIds(notification.chatItemData).itemId) openChatWindow(notification, context, callback);
};

export const notificationHandlers = {
  [notificationEventTypes.CHAT]: navigateToChatView,
};
