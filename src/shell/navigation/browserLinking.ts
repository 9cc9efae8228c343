import { findFocusedRoute, type getStateFromPath, type LinkingOptions } from '@react-navigation/native';
import { placeInAddress } from './movedScreens';
import { navigationRef } from './navigationRef';

/**
 * Gives every screen an address of its own, so that the browser's Back works. The address holds the screen's
 * name and at most its place: parameters may be secrets. A reload starts the app anew, which signs in again.
 */
export const browserLinking: LinkingOptions<any> = {
  prefixes: [],
  getPathFromState: (state) => {
    const route = findFocusedRoute(state as Parameters<typeof findFocusedRoute>[0]);
    // Browsers write it in this way, and the navigator compares: tabs are named by texts.
    return `/${encodeURIComponent(route?.name ?? '')}${placeInAddress()}`;
  },
  // An entry from before a reload leads nowhere: what is open stays, and the navigator takes the entry for it.
  getStateFromPath: () => {
    const open: unknown = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
    return open as ReturnType<typeof getStateFromPath>;
  },
};
