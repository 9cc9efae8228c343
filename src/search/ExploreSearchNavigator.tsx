import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useContext } from 'react';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { FontFamily, FontSizes } from '../core/theme/fonts';
import { ImageAssets } from '../core/theme/ImageAssets';
import { RouteNames } from '../shell/RouteNames';
import type { ScreenProps } from '../shell/registry';
import { AppTabBar } from '../ui/tabs/AppTabBar';
import { swipedTabs } from '../ui/tabs/TabPage';
import { tabPagerStyle } from '../ui/tabs/tabPagerStyle';
import { LearningContentListView } from './learningContent/LearningContentListView';
import { ArtifactsSearchResultView } from './results/ArtifactsSearchResultView';
import { ModuleSearchResultsView } from './results/ModuleSearchResultsView';
import { SearchContext } from './SearchContext';

const Tab = createMaterialTopTabNavigator();

function LearningContentTab({ navigation, route }: ScreenProps) {
  const { searchText, newSearchParam, additionalNewSearchParam, disabledSelectedFilter, shouldShowAll } =
    useContext(SearchContext);
  return (
    <LearningContentListView
      navigation={navigation}
      searchText={searchText}
      newSearchParam={newSearchParam}
      additionalNewSearchParam={additionalNewSearchParam}
      disabledSelectedFilter={disabledSelectedFilter}
      shouldShowAll={shouldShowAll}
      isVerticalList={route.params?.isVerticalList}
    />
  );
}

function ModulesTab({ navigation }: ScreenProps) {
  const { searchText = '', canShowSkillName, canShowActivityName, skillId } = useContext(SearchContext);
  return (
    <ModuleSearchResultsView
      navigation={navigation}
      searchText={searchText}
      canShowSkillName={canShowSkillName}
      canShowActivityName={canShowActivityName}
      skillId={skillId ?? 0}
    />
  );
}

function ArtifactsTab({ navigation }: ScreenProps) {
  const { searchText, canShowSkillName, skillId } = useContext(SearchContext);
  return (
    <ArtifactsSearchResultView
      navigation={navigation}
      searchText={searchText}
      canShowSkillName={canShowSkillName}
      skillId={skillId ?? 0}
    />
  );
}

interface ExploreSearchNavigatorProps {
  /** Adds a tab for content items. Without it there is no tab bar. */
  canShowArtifacts: boolean;
  /** Uses the new search, if the organisation has it: one list instead of the tabs. */
  isNewSearchEnabled?: boolean;
  hideHeading?: boolean;
  isVerticalList?: boolean;
}

/** Shows the results of the search that is described by the surrounding `SearchContext`. */
export function ExploreSearchNavigator(props: ExploreSearchNavigatorProps) {
  const { canShowArtifacts, isNewSearchEnabled = false, hideHeading = false, isVerticalList = false } = props;
  const { learningContent, explore } = CurrentLanguage.Language;
  const isNewSearch = ApplicationSettingsHelper.isLumettaSearchEnabled && isNewSearchEnabled;
  const label = learningContent.learningContent;
  return (
    <Tab.Navigator
      backBehavior="none"
      style={tabPagerStyle}
      {...swipedTabs}
      screenOptions={{ lazy: false, sceneStyle: styles.scene }}
      tabBar={(bar) =>
        canShowArtifacts && !hideHeading ? (
          <AppTabBar
            {...bar}
            scrollEnabled
            style={styles.tab}
            labelStyle={styles.label}
            tabBarContainerStyle={styles.scene}
          />
        ) : null
      }
    >
      {isNewSearch ? (
        <Tab.Screen
          name={label}
          component={LearningContentTab as any}
          initialParams={{ isVerticalList }}
          options={{ tabBarLabel: label, tabBarIcon: ImageAssets.learningContent as any }}
        />
      ) : (
        <>
          <Tab.Screen name={RouteNames.SEARCH_MODULE_VIEW} component={ModulesTab as any} />
          {canShowArtifacts && (
            <Tab.Screen
              name={RouteNames.SEARCH_ARTIFACT_VIEW}
              component={ArtifactsTab as any}
              options={{ title: fillTerms(explore.artifactsTitle) }}
            />
          )}
        </>
      )}
    </Tab.Navigator>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  scene: { backgroundColor: Theme.BACKGROUNDCOLOR },
  tab: { minWidth: 130 },
  label: { fontFamily: FontFamily.BOLD, fontSize: FontSizes.NORMAL },
});
