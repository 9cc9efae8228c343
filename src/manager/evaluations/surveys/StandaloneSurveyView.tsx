import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { swipedTabs } from '../../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../../ui/tabs/tabPagerStyle';
import { CompletedStandaloneSurveyList } from './CompletedStandaloneSurveyList';
import { PendingStandaloneSurveyList } from './PendingStandaloneSurveyList';
import { SwitchAlikeTabBarView } from './SwitchAlikeTabBarView';

const Tabs = createMaterialTopTabNavigator();

/** The surveys to take, and those already taken. */
export function StandaloneSurveyView({ route }: ScreenProps<'STANDALONE_SURVEY_LIST_VIEW'>) {
  const { isModuleSurvey = false } = route.params ?? {};
  const { common, artifact } = CurrentLanguage.Language;
  const names = isModuleSurvey
    ? [RouteNames.PENDING_MODULE_SURVEY_LIST, RouteNames.COMPLETED_MODULE_SURVEY_LIST]
    : [RouteNames.PENDING_STANDALONE_SURVEY_LIST, RouteNames.COMPLETED_STANDALONE_SURVEY_LIST];
  return (
    <Tabs.Navigator
      style={tabPagerStyle}
      {...swipedTabs}
      tabBar={(bar) => <SwitchAlikeTabBarView {...bar} />}
    >
      <Tabs.Screen
        name={names[0]}
        component={PendingStandaloneSurveyList as any}
        options={{ title: common.pending }}
      />
      <Tabs.Screen
        name={names[1]}
        component={CompletedStandaloneSurveyList}
        options={{ title: artifact.completed }}
      />
    </Tabs.Navigator>
  );
}
