import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { type Ref, useImperativeHandle } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily, FontSizes } from '../../core/theme/fonts';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { LoadingView } from '../../shell/LoadingView';
import { type RouteKey, RouteNames } from '../../shell/RouteNames';
import { AppTabBar, type AppTabBarProps } from '../../ui/tabs/AppTabBar';
import { tabPage } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import { tabsOfModule } from './moduleTabs';

const Tab = createMaterialTopTabNavigator();

export interface ModuleTabsHandle {
  show(tab: RouteKey): void;
}

interface TabBarProps extends AppTabBarProps {
  handle?: Ref<ModuleTabsHandle>;
}

function TabBar({ handle, ...bar }: TabBarProps) {
  const { navigation, state } = bar;
  useImperativeHandle(
    handle,
    () => ({
      show(tab) {
        const name = RouteNames[tab];
        if (state.routes.some((route) => route.name === name)) navigation.navigate(name);
      },
    }),
    [navigation, state.routes],
  );
  return (
    <AppTabBar
      {...bar}
      scrollEnabled
      scrollWidth={TAB_WIDTH}
      style={styles.tab}
      labelStyle={styles.label}
      tabBarContainerStyle={styles.bar}
    />
  );
}

interface ModuleDetailedTabsNavigatorProps {
  moduleData: LearnerModule;
  /** A tab that the module does not have gives way to the first one. */
  initialRouteName?: RouteKey;
  handle?: Ref<ModuleTabsHandle>;
}

/** The tabs of a module's page, as they fit its kind and the learner's enrolment. */
export function ModuleDetailedTabsNavigator(props: ModuleDetailedTabsNavigatorProps) {
  const { moduleData, initialRouteName, handle } = props;
  const tabs = tabsOfModule(moduleData);
  const first = tabs.find(({ route }) => route === initialRouteName) ?? tabs[0];
  return (
    <Tab.Navigator
      initialRouteName={RouteNames[first.route]}
      backBehavior="none"
      style={tabPagerStyle}
      screenLayout={tabPage}
      screenOptions={{ lazy: true, lazyPlaceholder: LoadingView, sceneStyle: styles.scene }}
      tabBar={(bar) => <TabBar {...bar} handle={handle} />}
    >
      {tabs.map(({ route: key, view, label }) => (
        <Tab.Screen
          key={key}
          name={RouteNames[key]}
          component={view}
          options={({ route }) => {
            const { learnersCount = 0 } = (route.params ?? {}) as { learnersCount?: number };
            const text = label(CurrentLanguage.Language, learnersCount);
            return { tabBarLabel: inOwnTerms(text, { learnersCount }) };
          }}
        />
      ))}
    </Tab.Navigator>
  );
}

const TAB_WIDTH = 100;
const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  scene: { backgroundColor: Theme.BACKGROUNDCOLOR },
  bar: { backgroundColor: Theme.BACKGROUNDCOLOR, elevation: 0, shadowOpacity: 0 },
  tab: { minWidth: TAB_WIDTH, backgroundColor: Theme.BACKGROUNDCOLOR },
  label: { fontFamily: FontFamily.BOLD, fontSize: FontSizes.NORMAL },
});
