import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { loadable } from '../../shell/loadable';
import { RouteNames } from '../../shell/RouteNames';
import { registry } from '../../shell/registry';
import { TabLabelsInView } from '../../ui/lists/useRefreshEvents';
import { AppTabBar } from '../../ui/tabs/AppTabBar';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import { useInView } from '../../ui/useInView';
import { TabsEmptyView } from './TabsEmptyView';

const Tab = createMaterialTopTabNavigator();

const labelOfCount = (count: unknown) => (count ? `(${count})` : '');

/** The learner's lists as tabs: the home of organisations without a dashboard. */
export function LearningTabs() {
  const isInView = useInView();
  const names = ApplicationSettingsHelper.myJourneyTabs();
  const tabs = registry
    .homeTabs()
    .filter(({ key, isVisible }) => names.includes(RouteNames[key]) && (!isVisible || isVisible()));
  if (tabs.length === 0) return <TabsEmptyView />;
  const ground = { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR };
  return (
    <TabLabelsInView value={isInView}>
      <Tab.Navigator
        backBehavior="none"
        style={tabPagerStyle}
        {...swipedTabs}
        // All tabs load at once: each label counts its tab's items, and live classes ask to be joined from
        // any tab.
        screenOptions={{ lazy: false, sceneStyle: ground }}
        tabBar={(props) => (
          <AppTabBar {...props} scrollEnabled={tabs.length > 2} tabBarContainerStyle={ground} />
        )}
      >
        {tabs.map(({ key, load, label }) => (
          <Tab.Screen
            key={key}
            name={RouteNames[key]}
            component={loadable<any>(load)}
            options={({ route }) => {
              const { count } = (route.params ?? {}) as { count?: number };
              const text = label(CurrentLanguage.Language, labelOfCount(count));
              return { tabBarLabel: fillTerms(text).trim() };
            }}
          />
        ))}
      </Tab.Navigator>
    </TabLabelsInView>
  );
}
