import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily, FontSizes } from '../../core/theme/fonts';
import { AppTabBar } from '../../ui/tabs/AppTabBar';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import { SkillAssessmentRequestListView } from './SkillAssessmentRequestListView';

const Tabs = createMaterialTopTabNavigator();

/** Shows managers which skills their reportees want to have rated. */
export function SkillAssessmentRequestView() {
  const { common, filter } = CurrentLanguage.Language;
  const ground = { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR };
  return (
    <Tabs.Navigator
      initialRouteName="pending"
      backBehavior="none"
      style={tabPagerStyle}
      {...swipedTabs}
      screenOptions={{ lazy: true, sceneStyle: ground }}
      tabBar={(bar) => <AppTabBar {...bar} labelStyle={styles.label} tabBarContainerStyle={ground} />}
    >
      <Tabs.Screen name="all" options={{ title: filter.allText }}>
        {({ navigation }) => <SkillAssessmentRequestListView navigation={navigation} />}
      </Tabs.Screen>
      <Tabs.Screen name="pending" options={{ title: common.pending }}>
        {({ navigation }) => <SkillAssessmentRequestListView navigation={navigation} isPending />}
      </Tabs.Screen>
    </Tabs.Navigator>
  );
}

const styles = AppStyleSheet.create({
  label: { fontFamily: FontFamily.BOLD, fontSize: FontSizes.NORMAL },
});
