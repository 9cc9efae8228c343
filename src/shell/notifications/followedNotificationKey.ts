import type { PushMessage } from '../../platform/push';

/** Identifies a followed notification. Newer ones about the same thing share its id, so the time counts. */
export const followedNotificationKey = ({ messageId, shownAt }: PushMessage) =>
  [messageId, shownAt].filter(Boolean).join('@');
