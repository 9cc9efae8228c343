import type { DrawerNavigation } from '../../core/Navigation';
import { navigateToScreen } from '../navigation/NavigationHelper';
import { type RouteKey, RouteNames } from '../RouteNames';

/** Opens a screen of the signed-in home from the drawer, which is the navigator around that home. */
export function openHomeScreen(navigation: DrawerNavigation, path: readonly RouteKey[], params: object = {}) {
  const nested = path.reduceRight<object>(
    (inner, key) => ({ screen: RouteNames[key], params: inner, initial: false, pop: true }),
    params,
  );
  navigation.closeDrawer();
  navigateToScreen(navigation, RouteNames.DRAWER_HOME_ITEM, nested);
}
