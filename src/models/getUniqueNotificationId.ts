import { notificationEventTypes } from './notificationEventTypes';

/** An id that all notifications about one conversation or one post share. */
export function getUniqueNotificationId({
  uniqueId,
  eventType,
}: {
  uniqueId: number | string;
  eventType: number | string;
}): string {
  const { CHAT, BUZZ_POST_CREATED, BUZZ_POST_COMMENT_RECEIVED } = notificationEventTypes;
  switch (Number.parseInt(String(eventType), 10)) {
    case CHAT:
      return `KorvalChatMessage${uniqueId}`;
    case BUZZ_POST_CREATED:
    case BUZZ_POST_COMMENT_RECEIVED:
      return `KorvalBUZZ${uniqueId}`;
    default:
      return `KorvalNotification${Date.now()}`;
  }
}
