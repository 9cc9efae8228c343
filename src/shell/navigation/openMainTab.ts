import type { AppNavigation } from '../../core/Navigation';
import { deviceInfo } from '../../platform/device';
import { hasOpenForms } from '../../ui/useLeaveConfirmation';
import { RouteNames } from '../RouteNames';
import { navigateToScreen } from './NavigationHelper';

/** Goes back to the home and shows this tab. */
export function openMainTab(navigation: Pick<AppNavigation, 'navigate'>, screen: string, params?: object) {
  const open = () => navigateToScreen(navigation, RouteNames.HOME_VIEW, { screen, params });
  // A browser would treat going home and opening the tab as one step, and Back would leave the app. With an
  // open form, it has to be one step, because each step would ask whether to leave the form.
  if (deviceInfo.isBrowser && !hasOpenForms()) {
    navigateToScreen(navigation, RouteNames.HOME_VIEW);
    setTimeout(open);
  } else open();
}
