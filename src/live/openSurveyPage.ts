import { PlatformHelper } from '../core/device/PlatformHelper';
import type { Navigation } from '../core/Navigation';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import type { ParamsOf } from '../shell/routes';
import { AppBrowserHelper } from '../ui/AppBrowserHelper';
import { openLink } from '../ui/openLink';

/** Opens a survey by its address. True if that was outside the app, which never learns when it is done. */
export async function openSurveyPage(
  navigation: Navigation,
  survey: ParamsOf<'SURVEY_VIEW'>,
): Promise<boolean> {
  if (!ApplicationSettingsHelper.openSurveyInCustomTab) {
    navigateToScreen(navigation, RouteNames.SURVEY_VIEW, survey);
    return false;
  }
  const { uri } = survey;
  if (PlatformHelper.isAndroid()) {
    await AppBrowserHelper.openUrl(uri, { toolbarColor: CurrentTheme.Theme.PRIMARYCOLOR });
  } else {
    await openLink(uri);
  }
  return true;
}
