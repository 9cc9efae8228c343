import { isOnboardingCompleted } from '../../auth/onboardingStatus';
import type { Navigation } from '../../core/Navigation';
import { homeRoute } from '../../shell/home/openHome';
import { takeHeldLink } from '../../shell/links/DeepLinkHelper';
import { startSessionServices } from '../../shell/session/sessionServices';
import { LXPOnboardingAPIHelper } from './LXPOnboardingAPIHelper';

/** Goes home from one of the steps. Nobody waits for the server, which decides whether they come again. */
export function leaveOnboarding(navigation: Navigation, stepId: number, skip: boolean) {
  // The next start of the app goes by the status that is kept.
  LXPOnboardingAPIHelper.updateStatus({ stepId, skip, userAction: '' })
    .then(isOnboardingCompleted)
    .catch(() => undefined);
  void startSessionServices();
  navigation.reset({ routes: [homeRoute(takeHeldLink())] });
}
