import type { AppNavigation } from '../../core/Navigation';
import { deviceInfo } from '../../platform/device';
import { hasOpenForms } from '../../ui/useLeaveQuestion';
import { RouteNames } from '../RouteNames';
import { navigateToScreen } from './NavigationHelper';

/** Back to the home, with this one of its tabs in front. */
export function openMainTab(navigation: Pick<AppNavigation, 'navigate'>, screen: string, params?: object) {
  const open = () => navigateToScreen(navigation, RouteNames.HOME_VIEW, { screen, params });
  // In a browser both at once would count as one step, and the tab's Back would leave the app. A form asks once only.
  if (deviceInfo.isBrowser && !hasOpenForms()) {
    navigateToScreen(navigation, RouteNames.HOME_VIEW);
    setTimeout(open);
  } else open();
}
