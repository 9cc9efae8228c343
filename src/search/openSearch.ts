import type { Navigation } from '../core/Navigation';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';

/** Opens the search screen and searches for the text at once. */
export const openSearch = (searchText: string | undefined, navigation: Navigation, more?: object) =>
  navigateToScreen(navigation, RouteNames.SEARCH_VIEW, {
    canDelayRender: true,
    searchText,
    triggerAutomaticSearch: true,
    ...more,
  });
