import type { PushMessage } from '../../platform/push';

/** What a notice is remembered by once it has been followed: a newer one about the same thing has the same id. */
export const noticeName = ({ messageId, shownAt }: PushMessage) =>
  [messageId, shownAt].filter(Boolean).join('@');
