import { useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { ExploreTabNewSearchView } from '../../search/ExploreTabNewSearchView';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import { ClearPage } from '../../ui/bottomPadding';
import { ListEmptyView } from '../../ui/cards/ListEmptyView';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { MY_SKILL_LEARNING_KEYS } from '../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { AppTab, type AppTabItem } from '../../ui/tabs/AppTab';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { EmptyExploreView } from '../EmptyExploreView';
import { ExploreLists } from '../ExploreLists';
import { LearningLists } from '../LearningLists';
import type { LearningKind } from '../learningKind';
import { skillSorts } from '../skillSorts';
import { useModuleFilter } from '../useModuleFilter';
import { useSkillExperience } from './useSkillExperience';

interface MySkillExperienceViewProps {
  navigation: Navigation;
  /** The screen's header shows `title`. */
  route: { params: { skillId: number; title?: string } };
  variant: 'classic' | 'proficiency';
}

/** `AppTab` expects the explore tab to have the index 2. */
const Tab = { LEARNING: 0, EXPLORE: 2 } as const;

/** One of the learner's skills, with a tab for what they are enrolled in and one to explore more. */
export function MySkillExperienceView({ navigation, route, variant }: MySkillExperienceViewProps) {
  const { skillId } = route.params;
  const isClassic = variant === 'classic';
  const buttonHeight = isClassic ? 32 : 36;
  const { peopleAnalytics, module } = CurrentLanguage.Language;
  const { searchText } = useHeaderSearch(navigation, {
    placeholderText: fillTerms(peopleAnalytics.searchPlaceholder),
  });
  const skill = useSkillExperience(skillId);
  const { offered, exploreStatus } = skill;
  const [chosenKind, setChosenKind] = useState<LearningKind | null>(null);
  const kind = chosenKind ?? skill.firstKind;

  const hasLearning = offered.modules || offered.artefacts;
  const [chosenTab, setChosenTab] = useState<number | null>(null);
  const [navigateToExplore, setNavigateToExplore] = useState(false);
  const tabIndex = chosenTab ?? (hasLearning ? Tab.LEARNING : Tab.EXPLORE);

  const filter = useModuleFilter(false);
  const sorts = useRef<ModalBoxHandle>(null);
  const [sortBy, setSortBy] = useState<string>(MY_SKILL_LEARNING_KEYS.A_TO_Z);
  const sortOptions = skillSorts.sortOptionsMySkillLearning();

  const drawExplore = () => {
    if (!exploreStatus.isShowExploreTab) return <EmptyExploreView navigation={navigation} />;
    if (ApplicationSettingsHelper.isLumettaSearchEnabled) {
      return <ExploreTabNewSearchView skillId={skillId} hideHeading={!isClassic} />;
    }
    return (
      <ExploreLists
        filterEnrolledArtifacts
        skillId={skillId}
        navigation={navigation}
        status={exploreStatus}
        searchText={searchText}
        buttonHeight={buttonHeight}
      />
    );
  };
  const { myLearning, explore } = ApplicationSettingsHelper.tabsConfigInASkill;
  const tabs: AppTabItem[] = [];
  if (hasLearning) {
    const lists = (
      <LearningLists
        {...filter.reports}
        skillId={skillId}
        navigation={navigation}
        searchText={searchText}
        sortBy={sortBy}
        onClickExplore={() => setNavigateToExplore(true)}
        offered={offered}
        kind={kind}
        onChangeKind={setChosenKind}
        buttonHeight={buttonHeight}
      />
    );
    tabs.push({ index: Tab.LEARNING, text: myLearning.title, toRender: lists });
  }
  if (AppHelper.isExploreAvailable() && !explore.hide) {
    tabs.push({ index: Tab.EXPLORE, text: explore.title, toRender: drawExplore() });
  }

  const showTabs = () => (
    <AppTab
      tabs={tabs}
      initialIndex={tabIndex}
      navigateToExplore={navigateToExplore && tabs.some(({ index }) => index === Tab.EXPLORE)}
      onChange={(index) => {
        setChosenTab(index);
        setNavigateToExplore(false);
      }}
    />
  );
  const padding = { paddingBottom: useInsets().bottom, ...useSidePadding() };
  return (
    <ClearPage style={[styles.page, padding]}>
      <DataFetchAndDisplayPattern
        loadingState={skill.loadingState}
        showFetchingMessage={() => <PlaceholderWidget widgetKey={DashboardWidgetKeys.PROGRAM} />}
        showData={() =>
          tabs.length > 0 ? (
            showTabs()
          ) : (
            <ListEmptyView
              icon={SvgAssets.moduleEmptyVIEW}
              text={fillTerms(module.emptyView.noModulesAssignedToYou, { message: '' })}
            />
          )
        }
      />
      {tabIndex === Tab.LEARNING && kind === 'modules' && filter.hasModules && (
        <FilterSortButton
          filterCount={filter.filterCount}
          sortBy={sortOptions.find(({ key }) => key === sortBy)?.display}
          onPressSortButton={() => sorts.current?.open()}
          onPressFilterButton={filter.openFilter}
        />
      )}
      <SortOptionsPopup ref={sorts} options={sortOptions} sortBy={sortBy} onSelect={setSortBy} />
    </ClearPage>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
