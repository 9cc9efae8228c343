import { session } from '../session/session';

/** One of the current user's settings as the server sent it; "" when it is missing. */
export const settingText = (settingId: number): string =>
  session.getAppUser()?.getSettingValue(settingId) ?? '';
