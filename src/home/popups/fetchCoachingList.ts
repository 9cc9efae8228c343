import { AppHelper } from '../../core/AppHelper';
import { readNumber } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { CoachingSession } from '../../manager/CoachingAPIHelper';
import { logFailure } from '../../models/logFailure';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { registry } from '../../shell/registry';

const PAUSE = 1000;

/** How often learners may put their coachings off; -1 when the organisation has set no limit. */
const timesToSkip = () => readNumber(ApplicationSettingsHelper.getNoOfTimesLearnerSkipCoaching, -1);

const hasCoachingScreen = () => Boolean(registry.screens().COACHING_LIST_VIEW?.load);

/**
 * Whether coachings can't be put off: the home screen is then blocked until the list of coachings has loaded.
 */
export const isCoachingStrict = () => hasCoachingScreen() && timesToSkip() === 0;

/**
 * Whether open coachings are shown without blocking the home screen. Not where the organisation has set no
 * limit.
 */
export const isCoachingOffered = () => hasCoachingScreen() && timesToSkip() > 0;

/**
 * Opens the list of coachings if the learner has not completed all of them. `release` unblocks the home
 * screen.
 */
export async function fetchCoachingList(navigation: Navigation, release?: () => void): Promise<void> {
  const { userId } = AppHelper.getAppUser();
  const coachingData = await import('../../manager/CoachingAPIHelper')
    .then(({ CoachingAPIHelper }) => CoachingAPIHelper.getCoachingHistory(0, userId, false))
    .catch((failure): CoachingSession[] => {
      logFailure('fetchCoachingList', failure);
      return [];
    });
  if (release) {
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
    release();
  }
  const isOpen = coachingData.some(({ isCompleted }) => isCompleted === false);
  // If the learner has opened another screen in the meantime, they stay there.
  if (isOpen && navigation.isFocused()) {
    navigateToScreen(navigation, RouteNames.COACHING_LIST_VIEW, { coachingData });
  }
}
