import { useCallback, useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import type { Navigation } from '../../core/Navigation';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';
import type { AppState } from '../store/configureStore';

/** The user that each home was opened for, by the key of its route. */
const owners = new Map<string, unknown>();

/**
 * Whether this home may be shown. Going back, above all in a browser, can bring up the home of somebody who
 * has logged out: it is replaced by the login screen, or by the home of the current user.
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
        // Somebody else is signed in: show their home. Otherwise the login screen takes over.
        if (isAuthenticated) replaceCurrentScreenWithScreen(navigation, RouteNames.DRAWER_HOME_VIEW);
        else replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, { isAutoLogin: true });
      }
    };
    check();
    return navigation.addListener('focus', check);
  }, [store, isOwn, navigation, routeKey]);

  return isShown;
}
