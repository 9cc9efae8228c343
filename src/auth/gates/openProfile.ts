import { openHome } from '../../shell/home/openHome';
import { RouteNames } from '../../shell/RouteNames';
import { startSessionServices } from '../../shell/session/sessionServices';

/** Ends the steps after sign-in on the person's own profile, with the home beneath it. */
export function openProfile(navigation: any) {
  startSessionServices();
  openHome(navigation, { screen: RouteNames.MY_PROFILE_VIEW, params: { isInitialPasswordReDirect: true } });
}
