import { isOnboardingCompleted } from '../../auth/onboardingStatus';
import type { Navigation } from '../../core/Navigation';
import { homeRoute } from '../../shell/home/openHome';
import { takeHeldLink } from '../../shell/links/DeepLinkHelper';
import { startSessionServices } from '../../shell/session/sessionServices';
import { LXPOnboardingAPIHelper } from './LXPOnboardingAPIHelper';

/** Goes home from one of the steps, without waiting for the server to save the status. */
export function leaveOnboarding(navigation: Navigation, stepId: number, skip: boolean) {
  // Fetch and store the new status: at the next start it decides whether the steps open again.
  LXPOnboardingAPIHelper.updateStatus({ stepId, skip, userAction: '' })
    .then(isOnboardingCompleted)
    .catch(() => undefined);
  void startSessionServices();
  // The stack keeps its key: with a new one, a browser's Back would bring back the steps.
  navigation.reset({ ...navigation.getState(), index: 0, routes: [homeRoute(takeHeldLink())] });
}
