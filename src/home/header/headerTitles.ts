import type { StringTable } from '../../core/languages/en';
import { RouteNames } from '../../shell/RouteNames';

/** The title of the header over the main tabs, by the current tab. */
export const headerTitles: Record<string, ((texts: StringTable) => string) | undefined> = {
  [RouteNames.HOME_TAB_TRIGGER]: ({ drawer }) => drawer.HomeTitle,
  [RouteNames.LEADERBOARD_TAB_TRIGGER]: ({ leaderBoard }) => leaderBoard.title,
  [RouteNames.BUZZ_TAB_TRIGGER]: ({ terms }) => terms.buzz,
  [RouteNames.MULTI_TYPE_BUZZ_TAB_TRIGGER]: ({ terms }) => terms.buzz,
  [RouteNames.TEAMS_TAB_TRIGGER]: ({ terms }) => terms.teams,
  [RouteNames.CHAT_TAB_TRIGGER]: ({ chat }) => chat.title,
  [RouteNames.MY_MODULES_TAB_TRIGGER]: ({ drawer }) => drawer.moduleTitle,
  [RouteNames.JOURNEY_TAB_TRIGGER]: ({ module }) => module.myJourneys,
};
