import { AppHelper } from '../core/AppHelper';
import type { Navigation } from '../core/Navigation';
import { replaceCurrentScreenWithScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { COMPLETED, readOnboardingStatus } from './onboardingStatus';

/** New colleagues are led through their first steps before the home opens. False when there are none to take. */
export async function openOnboarding(navigation: Navigation): Promise<boolean> {
  const status = await readOnboardingStatus();
  if (!status || status === COMPLETED) return false;
  const { NEW_JOURNEY_WEB } = AppHelper.MicroServiceTypes;
  const key = NEW_JOURNEY_WEB ? 'ONBOARDING_WEB_VIEW' : 'LXP_ONBOARDING_ROLE_SELECTION';
  replaceCurrentScreenWithScreen(navigation, RouteNames[key]);
  return true;
}
