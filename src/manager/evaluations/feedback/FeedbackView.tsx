import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { EvaluationType } from '../../../models/evaluationKinds';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { SkillAssessmentStatus } from '../../../skills/SkillAssessmentStatus';
import { AppDropdown } from '../../../ui/AppDropdown';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { AppTabBar } from '../../../ui/tabs/AppTabBar';
import { swipedTabs } from '../../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../../ui/tabs/tabPagerStyle';
import { PeopleEvaluationHelper } from '../../PeopleEvaluationHelper';
import { FeedbackListTab } from './FeedbackListTab';

const Tabs = createMaterialTopTabNavigator();

const FEEDBACK = EvaluationType['360_DEGREE_FEEDBACK'];
const MAX_IN_PLACE = 2;
const TAB_WIDTH = 130;

const routeOf = (category: unknown) => `${RouteNames.FEEDBACK_LIST_TAB}_${category}`;

/** Feedback on people, with a tab for each category, such as peers. */
export function FeedbackView({ route }: ScreenProps<'FEEDBACK_VIEW'>) {
  const { evaluation, evaluationGroups = [] } = route.params ?? {};
  const [status, setStatus] = useState<number>(SkillAssessmentStatus.PENDING);
  const picker = useRef<ModalBoxHandle>(null);
  const { height } = useWindowDimensions();

  const categories = evaluationGroups
    .filter(({ evaluationType }) => evaluationType === FEEDBACK)
    .map(({ evaluationCategory }) => Number(evaluationCategory));
  // When a browser reloads the page, the screen has lost its parameters.
  if (categories.length === 0) return <AppEmptyDataView />;

  const isScrolled = categories.length > MAX_IN_PLACE;
  return (
    <View style={styles.screen}>
      <Tabs.Navigator
        initialRouteName={routeOf(evaluation?.evaluationCategory ?? categories[0])}
        backBehavior="none"
        style={tabPagerStyle}
        {...swipedTabs}
        screenOptions={{ lazy: true, swipeEnabled: !isScrolled }}
        tabBar={(bar) => (
          <AppTabBar
            {...bar}
            showDropDown
            onPressDropDown={() => picker.current?.open()}
            scrollEnabled={isScrolled}
            scrollWidth={TAB_WIDTH}
            style={isScrolled && styles.tab}
          />
        )}
      >
        {categories.map((category) => (
          <Tabs.Screen
            key={category}
            name={routeOf(category)}
            options={{ title: PeopleEvaluationHelper.getEvaluationCategoryText(category, FEEDBACK) }}
          >
            {({ navigation }) => (
              <FeedbackListTab
                currentEvaluationCategory={category}
                selectedEvaluationStatus={status}
                navigation={navigation}
              />
            )}
          </Tabs.Screen>
        ))}
      </Tabs.Navigator>
      <AppDropdown
        modalRef={picker}
        data={PeopleEvaluationHelper.evaluationStatusDropDownOptions()}
        displayValueKey="label"
        activeId={status}
        onItemSelect={({ id }) => {
          setStatus(id);
          picker.current?.close();
        }}
        backdropPressToClose
        backbuttonClose
        modalStyle={{ maxHeight: height / 2 }}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  tab: { minWidth: TAB_WIDTH },
});
