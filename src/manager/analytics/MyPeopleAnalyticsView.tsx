import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';
import { openTab, type PressedTabBar } from '../../ui/tabs/openTab';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import { JourneyAnalyticsView } from './JourneyAnalyticsView';
import { ReporteeAnalyticsView } from './ReporteeAnalyticsView';
import { useAnalyticsSearch } from './useAnalyticsSearch';

const Tabs = createMaterialTopTabNavigator();

interface TabBarProps extends PressedTabBar {
  state: { routes: { key: string; name: string }[]; index: number };
  descriptors: Record<string, { options: any }>;
}

const TabPills = ({ state, descriptors, navigation, jumpTo }: TabBarProps) => (
  <View style={styles.bar}>
    <View accessibilityRole="tablist" style={styles.pills}>
      {state.routes.map(({ key, name }, index) => {
        const isFocused = index === state.index;
        return (
          <Touchable
            key={key}
            noFeedback
            accessibilityRole="tab"
            aria-selected={isFocused}
            onPress={() => openTab({ navigation, jumpTo }, { key, name })}
            style={[styles.pill, isFocused && styles.focused]}
            testID={`analytics-tab-${name}`}
          >
            <AppText
              type={TextType.SEMIBOLD}
              numberOfLines={2}
              style={isFocused ? styles.focusedText : styles.text}
            >
              {descriptors[key].options.title}
            </AppText>
          </Touchable>
        );
      })}
    </View>
  </View>
);

/** How a manager's people learn: person by person, and journey by journey. */
export function MyPeopleAnalyticsView({ navigation }: ScreenProps<'MY_PEOPLE_ANALYTICS_VIEW'>) {
  const { drawer, peopleAnalytics } = CurrentLanguage.Language;
  const { searchText, onToggleSearch } = useAnalyticsSearch(navigation, drawer.peopleAnalyticsTitle);
  return (
    <Tabs.Navigator
      backBehavior="none"
      style={tabPagerStyle}
      {...swipedTabs}
      screenOptions={{ lazy: true, swipeEnabled: false }}
      tabBar={(bar) => <TabPills {...bar} />}
    >
      <Tabs.Screen name={RouteNames.REPORTEE_ANALYITCS_VIEW} options={{ title: peopleAnalytics.byReportee }}>
        {() => (
          <ReporteeAnalyticsView
            navigation={navigation}
            searchText={searchText}
            onToggleSearch={onToggleSearch}
          />
        )}
      </Tabs.Screen>
      <Tabs.Screen
        name={RouteNames.JOURNEY_ANALYTICS_VIEW}
        options={{ title: fillTerms(peopleAnalytics.byJourney) }}
      >
        {() => <JourneyAnalyticsView navigation={navigation} searchText={searchText} />}
      </Tabs.Screen>
    </Tabs.Navigator>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    minHeight: 55,
    justifyContent: 'center',
    paddingVertical: 10,
    paddingHorizontal: 20,
    backgroundColor: Theme.WHITE,
  },
  pills: { flexDirection: 'row', gap: 15, minHeight: 35 },
  pill: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 25,
    backgroundColor: Theme.GREY15,
  },
  focused: { backgroundColor: Theme.PRIMARYCOLOR },
  text: { color: Theme.TEXTCOLOR },
  focusedText: { color: Theme.WHITE },
});
