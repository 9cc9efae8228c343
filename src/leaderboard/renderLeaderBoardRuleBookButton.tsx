import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import type { Navigation } from '../core/Navigation';
import { ImageAssets } from '../core/theme/ImageAssets';
import { HeaderIcon } from '../shell/navigation/headers/HeaderIcon';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';

export const renderLeaderBoardRuleBookButton = (navigation: Navigation) => (
  <HeaderIcon
    icon={ImageAssets.information}
    label={CurrentLanguage.Language.header.ruleBook}
    testID="header-rule-book"
    onPress={() => navigateToScreen(navigation, RouteNames.LEADERBOARD_RULE_BOOK)}
  />
);
