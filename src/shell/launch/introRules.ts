import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';

const { keys } = StorageHelper;

/** Remembers that the edition's introduction was shown, if the edition wants to show it only once. */
export async function rememberLoginIntro() {
  const { SHOW_LOGIN_INTRO_EVERY_TIME } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  // "" stands for a `false` that wasn't a text.
  if (SHOW_LOGIN_INTRO_EVERY_TIME === 'false' || SHOW_LOGIN_INTRO_EVERY_TIME === '')
    await StorageHelper.setItem(keys.keyLoginIntro, 'true');
}

/** Counts how often the user has seen the organisation's introduction, up to the wanted number. */
export async function rememberUserIntro() {
  const settings = ApplicationSettingsHelper;
  if (!settings.canShowIntroScreen || settings.canShowIntroScreenAfterEveryTimeLogin) return;
  const { userId } = AppHelper.getAppUser();
  const wanted = settings.introScreenShowCountAfterLogin;
  if (wanted > 1) {
    const countKey = keys.keyIntroScreenShownCount + userId;
    const count = (Number(await StorageHelper.getItemOrNull(countKey)) || 0) + 1;
    await StorageHelper.setItem(countKey, count);
    if (count < wanted) return;
  }
  await StorageHelper.setItem(keys.keyUserIntro + userId, AppHelper.introScreenOpenState);
}
