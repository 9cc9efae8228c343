import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { TabActions } from '@react-navigation/native';
import { type ComponentType, type Ref, useImperativeHandle } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { StringTable } from '../../core/languages/en';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily, FontSizes } from '../../core/theme/fonts';
import { LoadingView } from '../../shell/LoadingView';
import { type RouteKey, RouteNames } from '../../shell/RouteNames';
import { AppTabBar, type AppTabBarProps } from '../../ui/tabs/AppTabBar';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';

const Tab = createMaterialTopTabNavigator();

export interface ModuleTab {
  route: RouteKey;
  view: ComponentType<any>;
  label: (texts: StringTable, learnersCount: number) => string;
}

export interface ModuleTabsHandle {
  show(tab: RouteKey): void;
}

interface TabBarProps extends AppTabBarProps {
  width: number;
  handle?: Ref<ModuleTabsHandle>;
}

function TabBar({ width, handle, ...bar }: TabBarProps) {
  const { navigation, state } = bar;
  useImperativeHandle(
    handle,
    () => ({
      show(tab) {
        const name = RouteNames[tab];
        // Not `navigate`: that would also close what was opened over the page.
        if (state.routes.some((route) => route.name === name)) navigation.dispatch(TabActions.jumpTo(name));
      },
    }),
    [navigation, state.routes],
  );
  return (
    <AppTabBar
      {...bar}
      scrollEnabled
      scrollWidth={width}
      style={[styles.tab, { minWidth: width }]}
      labelStyle={styles.label}
      tabBarContainerStyle={styles.bar}
    />
  );
}

interface ModulePageTabsProps {
  tabs: readonly ModuleTab[];
  tabWidth?: number;
  /** If there is no such tab, the first one opens. */
  initialRouteName?: RouteKey;
  handle?: Ref<ModuleTabsHandle>;
}

export function ModulePageTabs(props: ModulePageTabsProps) {
  const { tabs, tabWidth = 90, initialRouteName, handle } = props;
  const first = tabs.find(({ route }) => route === initialRouteName) ?? tabs[0];
  return (
    <Tab.Navigator
      initialRouteName={RouteNames[first.route]}
      backBehavior="none"
      style={tabPagerStyle}
      {...swipedTabs}
      screenOptions={{ lazy: true, lazyPlaceholder: LoadingView, sceneStyle: styles.scene }}
      tabBar={(bar) => <TabBar {...bar} width={tabWidth} handle={handle} />}
    >
      {tabs.map(({ route: key, view, label }) => (
        <Tab.Screen
          key={key}
          name={RouteNames[key]}
          component={view}
          options={({ route }) => {
            const { learnersCount = 0 } = (route.params ?? {}) as { learnersCount?: number };
            const text = label(CurrentLanguage.Language, learnersCount);
            return { tabBarLabel: fillTerms(text, { learnersCount }) };
          }}
        />
      ))}
    </Tab.Navigator>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  scene: { backgroundColor: Theme.BACKGROUNDCOLOR },
  bar: { backgroundColor: Theme.BACKGROUNDCOLOR, elevation: 0, shadowOpacity: 0 },
  tab: { backgroundColor: Theme.BACKGROUNDCOLOR },
  label: { fontFamily: FontFamily.BOLD, fontSize: FontSizes.NORMAL },
});
