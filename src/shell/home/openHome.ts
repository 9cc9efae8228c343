import { AppEvents } from '../../core/events/AppEvents';
import type { Navigation } from '../../core/Navigation';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { type RouteKey, RouteNames } from '../RouteNames';
import type { ParamsOf } from '../routes';

/** A screen of the signed-in main stack, with what it is opened with. */
export type HomeTarget = {
  [Key in RouteKey]: {
    screen: (typeof RouteNames)[Key];
    params?: ParamsOf<Key>;
    /** The screen is told that it was reached by way of the home, not by a link alone. */
    isAfterHome?: boolean;
  };
}[RouteKey];

/** The home with the screen over it, whole: nested parameters get lost while the navigators are still loading. */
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

/** The home for what replaces the whole stack: steps that stand on one another all go. */
export const homeRoute = (target?: HomeTarget | null) => ({
  name: RouteNames.DRAWER_HOME_VIEW,
  params: target ? homeWith(target) : {},
});

/** Opens the signed-in home in place of the screen that led to it: going back must not end on a login form. */
export function openHome(navigation: Navigation, target?: HomeTarget | null) {
  if (target) AppEvents.fire('liveClass:makeRoom');
  const { name, params } = homeRoute(target);
  replaceCurrentScreenWithScreen(navigation, name, params);
}
