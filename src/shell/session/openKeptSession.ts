import type { Navigation } from '../../core/Navigation';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';

/**
 * Signs in with what this device has kept, for who came in without a network and has no token yet. The home that
 * follows sends what waits.
 */
export const openKeptSession = (navigation: Navigation) =>
  replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, {
    isAutoLogin: true,
    useLoginCredentials: true,
  });
