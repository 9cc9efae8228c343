import { navigateToDeeplyLinkedScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { startSessionServices } from '../../shell/session/sessionServices';

/** Ends the steps after sign-in on the person's own profile, with the home beneath it. */
export function openProfile(navigation: any) {
  startSessionServices();
  navigateToDeeplyLinkedScreen(navigation, RouteNames.MY_PROFILE_VIEW, { isInitialPasswordReDirect: true });
}
