import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';

const { keys } = StorageHelper;

/** Before sign-in the introduction is the edition's own; once seen it may stay away for good. */
export async function rememberLoginIntro() {
  const { SHOW_LOGIN_INTRO_EVERY_TIME } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  if (SHOW_LOGIN_INTRO_EVERY_TIME === 'false') await StorageHelper.setItem(keys.keyLoginIntro, 'true');
}

/** After sign-in the organisation says how often each person sees its introduction. */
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
