import { AppHelper } from '../../core/AppHelper';
import { changeCurrentLanguage, updateLanguage } from '../../core/languages/languageFiles';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';

/** Where it is remembered that somebody has chosen a language on this device. */
export function languageChoiceKey() {
  const { userId, dbPointer } = AppHelper.getAppUser();
  return `${StorageHelper.keys.keyLanguageChosen}${userId}${dbPointer}`;
}

/** Makes a language the signed-in person's own, and signs in again so that every screen speaks it. */
export async function switchLanguage(key: string, navigation: Navigation): Promise<void> {
  await updateLanguage(key);
  await StorageHelper.setItem(languageChoiceKey(), true);
  await changeCurrentLanguage(key);
  replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, {
    isAutoLogin: true,
    // Such organisations keep none on the device.
    ...(ApplicationSettingsHelper.forceRelogin && { refreshToken: AppHelper.getAppUser().refreshToken }),
  });
}
