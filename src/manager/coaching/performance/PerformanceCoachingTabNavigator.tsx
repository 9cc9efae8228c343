import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { RouteNames } from '../../../shell/RouteNames';
import { swipedTabs } from '../../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../../ui/tabs/tabPagerStyle';
import { AppTabBarViewNew } from '../../AppTabBarViewNew';
import { FeedbackTabView } from './FeedbackTabView';
import { OpportunitiesTabView } from './OpportunitiesTabView';
import { StrengthsTabView } from './StrengthsTabView';

const Tabs = createMaterialTopTabNavigator();

/** Strengths, opportunities and feedback; the first two where the organisation coaches by skills. */
export function PerformanceCoachingTabNavigator() {
  const { strengths, opportunities, feedback } = CurrentLanguage.Language.coach;
  return (
    <Tabs.Navigator
      backBehavior="none"
      // By default, changing tabs closes the keyboard, even if "Feedback" has just opened it.
      keyboardDismissMode="on-drag"
      style={tabPagerStyle}
      {...swipedTabs}
      screenOptions={{ lazy: true, sceneStyle: { backgroundColor: CurrentTheme.Theme.WHITE } }}
      tabBar={(bar) => <AppTabBarViewNew {...bar} />}
    >
      {ApplicationSettingsHelper.canShowStrengthAndOpportunitiesInCoaching && (
        <>
          <Tabs.Screen
            name={RouteNames.COACHING_STRENGTHS_TAB_VIEW}
            component={StrengthsTabView}
            options={{ title: strengths }}
          />
          <Tabs.Screen
            name={RouteNames.COACHING_OPPORTUNITIES_TAB_VIEW}
            component={OpportunitiesTabView}
            options={{ title: opportunities }}
          />
        </>
      )}
      <Tabs.Screen
        name={RouteNames.COACHING_FEEDBACK_TAB_VIEW}
        component={FeedbackTabView}
        options={{ title: feedback }}
      />
    </Tabs.Navigator>
  );
}
