import type { AppNavigation } from '../../core/Navigation';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';

/**
 * Signs in with the credentials stored on this device, for somebody who came in without a network and has no
 * token yet. The home that opens then sends the offline queue.
 */
export const signInWithStoredCredentials = (navigation: AppNavigation) =>
  replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, {
    isAutoLogin: true,
    useLoginCredentials: true,
  });
