import {
  navigateToDeepLinkedViewAfterNavigatingToHomeScreen,
  navigateToDeeplyLinkedScreen,
  replaceCurrentScreenWithScreen,
} from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';

/** A screen inside the home; `isAfterHome` lets the home come into view first. */
export interface HomeTarget {
  screen: string;
  params?: object;
  isAfterHome?: boolean;
}

/** Opens the signed-in home in place of the screen that led to it: going back must not end on a login form. */
export function openHome(navigation: any, target?: HomeTarget | null) {
  replaceCurrentScreenWithScreen(navigation, RouteNames.DRAWER_HOME_VIEW);
  if (!target) return;
  const open = target.isAfterHome
    ? navigateToDeepLinkedViewAfterNavigatingToHomeScreen
    : navigateToDeeplyLinkedScreen;
  open(navigation, target.screen, target.params);
}
