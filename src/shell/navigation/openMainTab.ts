import type { AppNavigation } from '../../core/Navigation';
import { RouteNames } from '../RouteNames';
import { navigateToScreen } from './NavigationHelper';

/** Goes back to the home and shows this tab. */
export const openMainTab = (navigation: Pick<AppNavigation, 'navigate'>, screen: string, params?: object) =>
  navigateToScreen(navigation, RouteNames.HOME_VIEW, { screen, params });
