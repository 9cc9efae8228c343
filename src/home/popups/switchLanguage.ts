import { AppHelper } from '../../core/AppHelper';
import { changeCurrentLanguage, updateLanguage } from '../../core/languages/languageFiles';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';

/** Makes a language the signed-in person's own, and signs in again so that every screen speaks it. */
export async function switchLanguage(key: string, navigation: Navigation): Promise<void> {
  await updateLanguage(key);
  const { userId } = AppHelper.getAppUser();
  await StorageHelper.setItem(StorageHelper.keys.keyLanguageChosen + userId, true);
  await changeCurrentLanguage(key);
  replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, {
    isAutoLogin: true,
    // Such organisations keep none on the device.
    ...(ApplicationSettingsHelper.forceRelogin && { refreshToken: AppHelper.getAppUser().refreshToken }),
  });
}
