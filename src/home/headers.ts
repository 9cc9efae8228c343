import { getFocusedRouteNameFromRoute } from '@react-navigation/native';
import type { StackNavigationOptions } from '@react-navigation/stack';
import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import type { StringTable } from '../core/languages/en';
import { RouteNames } from '../shell/RouteNames';
import type { ScreenProps } from '../shell/registry';

const titles: Record<string, (texts: StringTable) => string> = {
  [RouteNames.HOME_TAB_TRIGGER]: ({ drawer }) => drawer.HomeTitle,
  [RouteNames.LEADERBOARD_TAB_TRIGGER]: ({ leaderBoard }) => leaderBoard.title,
  [RouteNames.BUZZ_TAB_TRIGGER]: ({ terms }) => terms.buzz,
  [RouteNames.MULTI_TYPE_BUZZ_TAB_TRIGGER]: ({ terms }) => terms.buzz,
  [RouteNames.TEAMS_TAB_TRIGGER]: ({ terms }) => terms.teams,
  [RouteNames.CHAT_TAB_TRIGGER]: ({ chat }) => chat.title,
  [RouteNames.MY_MODULES_TAB_TRIGGER]: ({ drawer }) => drawer.moduleTitle,
  [RouteNames.JOURNEY_TAB_TRIGGER]: ({ module }) => module.myJourneys,
};

/** The header over the main tabs speaks of the tab in front. The dashboard draws its own. */
export function homeHeader({ route }: ScreenProps): StackNavigationOptions {
  const tab = getFocusedRouteNameFromRoute(route) ?? RouteNames.HOME_TAB_TRIGGER;
  const isDashboard = tab === RouteNames.HOME_TAB_TRIGGER && !AppHelper.getAppUser()?.isK12Segment();
  return {
    title: CurrentLanguage.stringTemplateParser(titles[tab]?.(CurrentLanguage.Language)),
    headerShown: !AppHelper.isGepleirt() && route.params?.hideHeader !== true && !isDashboard,
    animationTypeForReplace: 'pop',
  };
}
