import { notificationEventTypes } from './notificationEventTypes';

/** The id under which the device shows notifications of one conversation or one post. */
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
