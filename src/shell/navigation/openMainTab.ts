import type { AppNavigation } from '../../core/Navigation';
import { deviceInfo } from '../../platform/device';
import { hasOpenForms } from '../../ui/useLeaveConfirmation';
import { RouteNames } from '../RouteNames';
import { navigateToScreen } from './NavigationHelper';

/** Goes back to the home and shows this tab. */
export function openMainTab(navigation: Pick<AppNavigation, 'navigate'>, screen: string, params?: object) {
  const open = () => navigateToScreen(navigation, RouteNames.HOME_VIEW, { screen, params });
  // A browser would take going home and opening the tab for one step, and Back would leave the app. With an
  // open form it has to be one step, because each would ask whether to leave it.
  if (deviceInfo.isBrowser && !hasOpenForms()) {
    navigateToScreen(navigation, RouteNames.HOME_VIEW);
    setTimeout(open);
  } else open();
}
