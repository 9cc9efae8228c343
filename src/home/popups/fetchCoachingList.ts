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

/** Without a number people may put their coachings off as often as they like. */
const timesToSkip = () => readNumber(ApplicationSettingsHelper.getNoOfTimesLearnerSkipCoaching, -1);

const hasCoachingScreen = () => Boolean(registry.screens().COACHING_LIST_VIEW?.load);

/** Nobody may put off what they were coached in: the home screen waits for the answer. */
export const isCoachingStrict = () => hasCoachingScreen() && timesToSkip() === 0;

/** Organisations that have set no number do not ask. */
export const isCoachingOffered = () => hasCoachingScreen() && timesToSkip() > 0;

/** Leads to what the learner was coached in and has not completed. `release` lets go of the home screen. */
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
  // Who has gone on meanwhile is not called back.
  if (isOpen && navigation.isFocused()) {
    navigateToScreen(navigation, RouteNames.COACHING_LIST_VIEW, { coachingData });
  }
}
