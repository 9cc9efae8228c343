import type { PushMessage } from '../../platform/push';

/** Identifies a followed notice. Newer notices about the same thing have the same id, so the time counts. */
export const followedNotificationKey = ({ messageId, shownAt }: PushMessage) =>
  [messageId, shownAt].filter(Boolean).join('@');
