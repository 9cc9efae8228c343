import { session } from '../session/session';

/** One of the current user's settings as it was sent; "" without it. */
export const settingText = (settingId: number): string =>
  session.getAppUser()?.getSettingValue(settingId) ?? '';
