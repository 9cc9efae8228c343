import { findFocusedRoute, type LinkingOptions } from '@react-navigation/native';

/**
 * Gives every screen an address of its own, so that the browser's Back works. The address holds the screen's
 * name and nothing else: parameters may be secrets. A reload starts the app anew, which signs in again.
 */
export const browserLinking: LinkingOptions<any> = {
  prefixes: [],
  getPathFromState: (state) => {
    const route = findFocusedRoute(state as Parameters<typeof findFocusedRoute>[0]);
    return `/${route?.name ?? ''}`;
  },
  getStateFromPath: () => undefined,
};
