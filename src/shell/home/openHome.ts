import { AppEvents } from '../../core/events/AppEvents';
import type { Navigation } from '../../core/Navigation';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { type RouteKey, RouteNames } from '../RouteNames';
import type { ParamsOf } from '../routes';

/** A screen of the signed-in home, with its parameters. */
export type HomeTarget = {
  [Key in RouteKey]: {
    screen: (typeof RouteNames)[Key];
    params?: ParamsOf<Key>;
    /** The screen gets `isDeepLinking: false`, as if it had been opened from the home. */
    isAfterHome?: boolean;
  };
}[RouteKey];

/**
 * The home with the screen over it, as a complete navigation state: nested parameters get lost while the
 * navigators are still loading.
 */
const homeWith = ({ screen, params, isAfterHome = false }: HomeTarget) => ({
  state: {
    routes: [
      {
        name: RouteNames.DRAWER_HOME_ITEM,
        state: {
          index: 1,
          routes: [
            { name: RouteNames.HOME_VIEW },
            { name: screen, params: { isDeepLinking: !isAfterHome, ...params } },
          ],
        },
      },
    ],
  },
});

/** The home as a route, for code that resets the whole stack so that no sign-in step stays below. */
export const homeRoute = (target?: HomeTarget | null) => ({
  name: RouteNames.DRAWER_HOME_VIEW,
  params: target ? homeWith(target) : {},
});

/** Replaces the current screen with the signed-in home, so that nobody goes back to a login form. */
export function openHome(navigation: Navigation, target?: HomeTarget | null) {
  if (target) AppEvents.fire('liveClass:makeRoom');
  const { name, params } = homeRoute(target);
  replaceCurrentScreenWithScreen(navigation, name, params);
}
