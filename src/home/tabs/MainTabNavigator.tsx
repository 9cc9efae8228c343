import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useEffect } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { ApplicationInsightsHelper } from '../../core/telemetry/ApplicationInsightsHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { loadable } from '../../shell/loadable';
import { RouteNames } from '../../shell/RouteNames';
import { registry } from '../../shell/registry';
import { TelemetryEventNames } from '../../shell/session/TelemetryEventNames';
import { FootIsClear } from '../../ui/footRoom';
import { pressedTabPage } from '../../ui/tabs/TabPage';
import { MainTabBarView } from './MainTabBarView';
import { MainTabIcon } from './MainTabIcon';

const Tab = createBottomTabNavigator();

/** The tabs that the organisation's list names; their order is always the app's own. */
const getApplicableMainTabs = (names: string[]) =>
  registry
    .mainTabs()
    .filter(({ key }) => names.includes(RouteNames[key]))
    .map((tab) => (
      <Tab.Screen
        key={tab.key}
        name={RouteNames[tab.key]}
        component={loadable<any>(tab.load)}
        options={{
          title: inOwnTerms(tab.label(CurrentLanguage.Language)),
          tabBarIcon: ({ focused, color }) => <MainTabIcon tab={tab} isFocused={focused} color={color} />,
        }}
      />
    ));

/** The signed-in home: what the organisation has switched on, as tabs at the foot of the screen. */
export function MainTabNavigator() {
  const names = AppHelper.getUserScreenTabs();
  const hasBar = names.length > 1;
  useEffect(() => {
    ApplicationInsightsHelper.trackEvent(TelemetryEventNames.LANDING_PAGE_OPENED);
  }, []);
  const sceneStyle = { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR };
  return (
    <FootIsClear value={hasBar}>
      <Tab.Navigator
        backBehavior="none"
        screenLayout={pressedTabPage}
        screenOptions={{ headerShown: false, lazy: true, sceneStyle }}
        tabBar={(props) => (hasBar ? <MainTabBarView {...props} /> : null)}
      >
        {getApplicableMainTabs(names)}
      </Tab.Navigator>
    </FootIsClear>
  );
}
