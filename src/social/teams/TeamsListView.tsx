import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import { LearningTeam } from './LearningTeam';
import { MyTeamsListView, type TeamsListProps } from './MyTeamsListView';
import { TeamsTabBar } from './TeamsTabBar';

const Tabs = createMaterialTopTabNavigator();
const { MY_TEAMS, OTHER_TEAMS } = LearningTeam.MembershipStatus;

interface TeamsListViewProps extends ScreenProps, TeamsListProps {
  showOnlyMyTeams?: boolean;
}

const titled =
  (text: string) =>
  ({ route }: { route: { params?: object } }) => {
    const { teamsCount } = (route.params ?? {}) as { teamsCount?: number };
    return { title: fillTerms(text) + (teamsCount ? ` (${teamsCount})` : '') };
  };

/** The user's learning teams and, if the organisation wants it, a tab with other teams to join. */
export function TeamsListView({ showOnlyMyTeams = false, route: _, ...props }: TeamsListViewProps) {
  if (!ApplicationSettingsHelper.enableOtherTeamsView) {
    return <MyTeamsListView {...props} membershipStatus={MY_TEAMS} />;
  }
  const { myTeams, otherTeams } = CurrentLanguage.Language.team;
  const list =
    (membershipStatus: number) =>
    ({ navigation }: { navigation: Navigation }) => (
      <MyTeamsListView {...props} navigation={navigation} membershipStatus={membershipStatus} />
    );
  return (
    <Tabs.Navigator
      backBehavior="none"
      style={tabPagerStyle}
      {...swipedTabs}
      screenOptions={{ lazy: true, sceneStyle: { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR } }}
      tabBar={(bar) => <TeamsTabBar {...bar} />}
    >
      <Tabs.Screen name={RouteNames.MY_TEAMS_VIEW} options={titled(myTeams)}>
        {list(MY_TEAMS)}
      </Tabs.Screen>
      {!showOnlyMyTeams && (
        <Tabs.Screen name={RouteNames.OTHER_TEAMS_VIEW} options={titled(otherTeams)}>
          {list(OTHER_TEAMS)}
        </Tabs.Screen>
      )}
    </Tabs.Navigator>
  );
}
