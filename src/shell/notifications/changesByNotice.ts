import type { NotificationEntity } from '../../models/NotificationEntity';

/**
 * Tells lists what notices have changed. `noticeChanges.ts` replaces these functions when the home's code loads:
 * before that, no list has loaded anything.
 */
export const changesByNotice = {
  tell: (_notice: NotificationEntity): void => {},
  note: (_notice: NotificationEntity): void => {},
  tellNoted: (): void => {},
  forget: (): void => {},
};
