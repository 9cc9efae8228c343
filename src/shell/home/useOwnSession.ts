import { useCallback, useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import type { Navigation } from '../../core/Navigation';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';
import type { AppState } from '../store/configureStore';

/** For whom each home was opened, by its route's key. */
const owners = new Map<string, unknown>();

/**
 * Whether this home may be shown. Going back, above all in a browser, can bring up a home from before somebody
 * logged out: it gives way to the login screen, or to the home of whoever is signed in now.
 */
export function useOwnSession(navigation: Navigation, routeKey: string): boolean {
  const store = useStore<AppState>();
  const isOwn = useCallback(() => {
    const { isAuthenticated, authenticatedUser } = store.getState().userDetails;
    const userId = authenticatedUser?.userId;
    return isAuthenticated && (!owners.has(routeKey) || owners.get(routeKey) === userId);
  }, [store, routeKey]);
  const [isShown] = useState(isOwn);

  useEffect(() => {
    const check = () => {
      const { isAuthenticated, authenticatedUser } = store.getState().userDetails;
      if (isOwn()) owners.set(routeKey, authenticatedUser?.userId);
      else {
        // Who did not log out is signed in again there.
        if (isAuthenticated) replaceCurrentScreenWithScreen(navigation, RouteNames.DRAWER_HOME_VIEW);
        else replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, { isAutoLogin: true });
      }
    };
    check();
    return navigation.addListener('focus', check);
  }, [store, isOwn, navigation, routeKey]);

  return isShown;
}
