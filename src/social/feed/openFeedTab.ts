import { AppHelper } from '../../core/AppHelper';
import type { AppNavigation } from '../../core/Navigation';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { openMainTab } from '../../shell/navigation/openMainTab';
import { RouteNames } from '../../shell/RouteNames';

/** Back to the home, with the feed in front. */
export function openFeedTab(navigation: Pick<AppNavigation, 'navigate'>, params?: object) {
  const { BUZZ_TAB_TRIGGER, HOME_VIEW, MULTI_TYPE_BUZZ_TAB_TRIGGER } = RouteNames;
  const tabs: string[] = AppHelper.getUserScreenTabs();
  const screen = [MULTI_TYPE_BUZZ_TAB_TRIGGER, BUZZ_TAB_TRIGGER].find((name) => tabs.includes(name));
  if (screen) openMainTab(navigation, screen, params);
  else navigateToScreen(navigation, HOME_VIEW);
}
