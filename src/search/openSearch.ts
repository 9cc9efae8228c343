import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';

/** Opens the search, which looks for the text at once. */
export const openSearch = (searchText: string | undefined, navigation: any, more?: object) =>
  navigateToScreen(navigation, RouteNames.SEARCH_VIEW, {
    canDelayRender: true,
    searchText,
    triggerAutomaticSearch: true,
    ...more,
  });
