import type { DrawerNavigation } from '../../core/Navigation';
import { deviceInfo } from '../../platform/device';
import { navigateToScreen } from '../navigation/NavigationHelper';
import { type RouteKey, RouteNames } from '../RouteNames';

/** Opens a screen of the signed-in home from the drawer, which is the navigator around that home. */
export function openHomeScreen(navigation: DrawerNavigation, path: readonly RouteKey[], params: object = {}) {
  const nested = path.reduceRight<object>(
    (inner, key) => ({ screen: RouteNames[key], params: inner, initial: false, pop: true }),
    params,
  );
  const open = () => navigateToScreen(navigation, RouteNames.DRAWER_HOME_ITEM, nested);
  navigation.closeDrawer();
  // In browsers, the menu first has to return the keyboard's focus to its button: the new screen remembers what
  // has the focus, and returns it there after Back.
  if (deviceInfo.isBrowser) setTimeout(open);
  else open();
}
