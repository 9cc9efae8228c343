import { AppHelper } from '../../core/AppHelper';
import { changeCurrentLanguage, updateLanguage } from '../../core/languages/languageFiles';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';

/** The storage key that remembers that the user has chosen a language on this device. */
export function languageChoiceKey() {
  const { userId, dbPointer } = AppHelper.getAppUser();
  return `${StorageHelper.keys.keyLanguageChosen}${userId}${dbPointer}`;
}

/** Saves the user's language and signs them in again, so that every screen uses it. */
export async function switchLanguage(key: string, navigation: Navigation): Promise<void> {
  await updateLanguage(key);
  await StorageHelper.setItem(languageChoiceKey(), true);
  await changeCurrentLanguage(key);
  replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, {
    isAutoLogin: true,
    // With `forceRelogin`, no refresh token is stored on the device, so it is passed on.
    ...(ApplicationSettingsHelper.forceRelogin && { refreshToken: AppHelper.getAppUser().refreshToken }),
  });
}
