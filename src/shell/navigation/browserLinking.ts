import { findFocusedRoute, type getStateFromPath, type LinkingOptions } from '@react-navigation/native';
import { placeInAddress } from './movedScreens';
import { navigationRef } from './navigationRef';

/**
 * Gives every screen its own address, so that the browser's Back works. The address holds only the screen's
 * name and sometimes its place in the stack, because parameters may be secrets. A reload starts the app
 * again, which signs in again.
 */
export const browserLinking: LinkingOptions<any> = {
  prefixes: [],
  getPathFromState: (state) => {
    const route = findFocusedRoute(state as Parameters<typeof findFocusedRoute>[0]);
    // Encoded, because the navigator compares this with the browser's address. Names of tabs can be any text.
    return `/${encodeURIComponent(route?.name ?? '')}${placeInAddress()}`;
  },
  // A history entry from before a reload cannot be restored: the open screens stay as they are.
  getStateFromPath: () => {
    const open: unknown = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
    return open as ReturnType<typeof getStateFromPath>;
  },
};
