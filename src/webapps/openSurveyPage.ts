import type { Navigation } from '../core/Navigation';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { registry } from '../shell/registry';
import type { ParamsOf } from '../shell/routes';
import { openInTab } from '../ui/openInTab';

export const canOpenSurveys = (): boolean =>
  ApplicationSettingsHelper.openSurveyInCustomTab || Boolean(registry.screens().SURVEY_VIEW?.load);

/** Opens a survey by its address. True if that was outside the app, which never learns when it is done. */
export async function openSurveyPage(
  navigation: Navigation,
  survey: ParamsOf<'SURVEY_VIEW'>,
): Promise<boolean> {
  if (!ApplicationSettingsHelper.openSurveyInCustomTab) {
    navigateToScreen(navigation, RouteNames.SURVEY_VIEW, survey);
    return false;
  }
  await openInTab(survey.uri);
  return true;
}
