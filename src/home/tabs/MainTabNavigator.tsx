import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useContext, useEffect, useMemo } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationInsightsHelper } from '../../core/telemetry/ApplicationInsightsHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { loadable } from '../../shell/loadable';
import { inColumn } from '../../shell/navigation/inColumn';
import { RouteNames } from '../../shell/RouteNames';
import { type MainTabRow, registry } from '../../shell/registry';
import { TelemetryEventNames } from '../../shell/session/TelemetryEventNames';
import { HasBottomPadding } from '../../ui/bottomPadding';
import { pressedTabPage } from '../../ui/tabs/TabPage';
import { MainTabBarView } from './MainTabBarView';
import { MainTabIcon } from './MainTabIcon';

const Tab = createBottomTabNavigator();

function componentOf({ load, isColumn }: MainTabRow) {
  const loaded = loadable<any>(load);
  return isColumn ? inColumn(loaded) : loaded;
}

/**
 * The signed-in home: the parts that the organisation has switched on, as tabs at the bottom of the screen.
 */
export function MainTabNavigator() {
  const names = AppHelper.getUserScreenTabs();
  const hasBar = names.length > 1;
  const isClear = useContext(HasBottomPadding);
  const tabs = useMemo(
    () => registry.mainTabs().map((tab) => ({ tab, name: RouteNames[tab.key], component: componentOf(tab) })),
    [],
  );
  useEffect(() => {
    ApplicationInsightsHelper.trackEvent(TelemetryEventNames.LANDING_PAGE_OPENED);
  }, []);
  const sceneStyle = { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR };
  return (
    <HasBottomPadding value={isClear || hasBar}>
      <Tab.Navigator
        // On a phone, Back asks before it closes the app. In a browser, Back would leave the page, and
        // whoever returns would have to sign in again: so it goes to the first tab.
        backBehavior={deviceInfo.isBrowser ? 'firstRoute' : 'none'}
        screenLayout={pressedTabPage}
        safeAreaInsets={isClear ? { bottom: 0 } : undefined}
        screenOptions={{ headerShown: false, lazy: true, sceneStyle }}
        tabBar={(props) => (hasBar ? <MainTabBarView {...props} /> : null)}
      >
        {/* The organisation's list says which tabs are shown, but not in which order. */}
        {tabs
          .filter(({ name }) => names.includes(name))
          .map(({ tab, name, component }) => (
            <Tab.Screen
              key={tab.key}
              name={name}
              component={component}
              options={{
                title: fillTerms(tab.label(CurrentLanguage.Language)),
                tabBarIcon: ({ focused, color }) => (
                  <MainTabIcon tab={tab} isFocused={focused} color={color} />
                ),
              }}
            />
          ))}
      </Tab.Navigator>
    </HasBottomPadding>
  );
}
