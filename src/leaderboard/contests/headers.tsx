import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { BackRule } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { isOverActivity, isOverWork } from '../../shell/navigation/openActivities';
import { openMainTab } from '../../shell/navigation/openMainTab';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { type SwitchRoute, SwitchView } from '../../ui/tabs/SwitchView';

const leaveContests: BackRule = ({ navigation, route }) => {
  const { onBack } = route.params ?? {};
  if (onBack) onBack();
  else if (isOverWork()) navigation.goBack();
  else navigateToScreen(navigation, RouteNames.HOME_VIEW, { screen: RouteNames.HOME_TAB_TRIGGER });
};

const switchRoutes = (): SwitchRoute[] => {
  const { leaderBoard, contest } = CurrentLanguage.Language;
  const showLeaderboard = (navigation: Navigation) =>
    openMainTab(navigation, RouteNames.LEADERBOARD_TAB_TRIGGER, { isChosen: true });
  return [
    { name: 'leaderboard', label: leaderBoard.title, onPress: showLeaderboard },
    { name: 'badges', label: contest.title, onPress: () => {} },
  ];
};

/** The header of the contests, with a switch to the leaderboard if there is one. */
function renderBadgeSwitchView(props: ScreenProps<'CONTEST_VIEW'>) {
  const { url = 'contest-details' } = props.route.params ?? {};
  const hasSwitch =
    ApplicationSettingsHelper.isLeaderboardAvailableForContest &&
    AppHelper.getUserScreenTabs().includes(RouteNames.LEADERBOARD_TAB_TRIGGER) &&
    url.includes('contest-details') &&
    !isOverActivity();
  return stackHeader({
    text: ({ contest }) => contest.title,
    back: leaveContests,
    ...(hasSwitch && {
      headerTitleAlign: 'center',
      headerTitle: () => (
        <SwitchView routes={switchRoutes()} activeName="badges" navigation={props.navigation} />
      ),
    }),
  })(props);
}

/** Pages that the contests open set their own title, and say how the header looks. */
export function contestHeader(props: ScreenProps<'CONTEST_VIEW'>) {
  const { headerTitle, headerStyle, headerTransparent = true } = props.route.params ?? {};
  if (!headerTitle) return renderBadgeSwitchView(props);
  return stackHeader({
    titleParam: 'headerTitle',
    back: leaveContests,
    headerStyle: headerStyle ?? { backgroundColor: 'transparent' },
    headerTransparent,
  })(props);
}
