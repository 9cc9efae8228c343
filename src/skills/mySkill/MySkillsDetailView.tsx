import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { HeaderBack } from '../../shell/navigation/headers/HeaderBack';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import { AppButton } from '../../ui/AppButton';
import { BottomBar } from '../../ui/BottomBar';
import { ClearPage } from '../../ui/bottomPadding';
import { Column } from '../../ui/Column';
import { readingColumn } from '../../ui/columns';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { MY_SKILL_LEARNING_KEYS } from '../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../ui/lists/LoadingState';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { AppTab, type AppTabItem } from '../../ui/tabs/AppTab';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { AppCollapsibleHeader } from '../AppCollapsibleHeader';
import { LearningLists } from '../LearningLists';
import { firstKind, type LearningKind } from '../learningKind';
import { PaidSkillButton } from '../PaidSkillButton';
import { skillSorts } from '../skillSorts';
import { UnenrolLink } from '../UnenrolLink';
import { useModuleFilter } from '../useModuleFilter';
import { ExploreTab } from './ExploreTab';
import { MySkillMetricsWidget } from './MySkillMetricsWidget';
import { MySkillsInfo } from './MySkillsInfo';
import { useMySkill } from './useMySkill';

const Tab = { INFO: 0, LEARNING: 1, EXPLORE: 2 } as const;

/** The page of one of the learner's skills: progress, modules and content items, and more to explore. */
export function MySkillsDetailView({ navigation, route }: ScreenProps<'MY_SKILLS_DETAIL_VIEW'>) {
  const { skillId, competencyLevel, progress, isFromAddSkill, isSelected, onSelectSkill } = route.params!;
  const skill = useMySkill(skillId, progress);
  const { details, metrics } = skill;

  const offered = {
    modules: (metrics?.modules?.totalCount ?? 0) > 0,
    artefacts: (metrics?.artifacts?.totalCount ?? 0) > 0,
  };
  const hasLearning = offered.modules || offered.artefacts;
  const [chosenKind, setChosenKind] = useState<LearningKind | null>(null);
  const kind = chosenKind ?? firstKind(offered);
  // biome-ignore lint/correctness/useExhaustiveDependencies: reloaded figures reset the choice
  useEffect(() => setChosenKind(null), [metrics]);

  const [chosenTab, setChosenTab] = useState<number | null>(null);
  const [navigateToExplore, setNavigateToExplore] = useState(false);
  // Before adding a skill, learners want to see what it has to offer.
  const firstTab = isFromAddSkill || details.modulesCount === 0 ? Tab.EXPLORE : Tab.INFO;
  const tabIndex = chosenTab === Tab.LEARNING && !hasLearning ? Tab.INFO : (chosenTab ?? firstTab);
  const changeTab = (index: number) => {
    setChosenTab(index);
    setNavigateToExplore(false);
  };

  const filter = useModuleFilter(true);
  const sorts = useRef<ModalBoxHandle>(null);
  const [sortBy, setSortBy] = useState<string>(MY_SKILL_LEARNING_KEYS.A_TO_Z);
  const sortOptions = skillSorts.sortOptionsMySkillLearning();

  const { mySkills } = CurrentLanguage.Language;
  const { info, explore } = ApplicationSettingsHelper.tabsConfigInASkill;
  const tabs = (): AppTabItem[] => [
    {
      index: Tab.INFO,
      text: info.title,
      toRender: (
        <MySkillsInfo
          skillDescription={details.description}
          metricsData={metrics}
          proficiency={skill.levels}
          onLevelChange={({ levelId }) => skill.openLevel(levelId)}
          competencyLevel={competencyLevel}
          progress={skill.progress}
        />
      ),
    },
    ...(hasLearning
      ? [
          {
            index: Tab.LEARNING,
            text: mySkills.myLearning,
            toRender: (
              <View style={CommonStyles.flex}>
                <LearningLists
                  {...filter.reports}
                  skillId={skillId}
                  navigation={navigation}
                  sortBy={sortBy}
                  onClickExplore={() => setNavigateToExplore(true)}
                  offered={offered}
                  kind={kind}
                  onChangeKind={setChosenKind}
                />
              </View>
            ),
          },
        ]
      : []),
    {
      index: Tab.EXPLORE,
      text: explore.title,
      toRender: (
        <ExploreTab
          skillId={skillId}
          navigation={navigation}
          isFromAddSkill={isFromAddSkill}
          status={skill.exploreStatus}
          isStatusKnown={skill.isExploreKnown}
        />
      ),
    },
  ];
  const [heightAboveTabs, setHeightAboveTabs] = useState(0);
  const hasLists =
    tabIndex === Tab.LEARNING || (tabIndex === Tab.EXPLORE && skill.exploreStatus.isShowExploreTab);
  const showData = () => (
    <>
      <View onLayout={({ nativeEvent }) => setHeightAboveTabs(nativeEvent.layout.height)}>
        <View style={styles.strip} />
        {metrics && (
          <Column>
            <MySkillMetricsWidget
              metricsData={metrics}
              programName={details.programName}
              isFromAddSkill={isFromAddSkill}
              lxpgrowthmetrics={skill.progress}
            />
          </Column>
        )}
      </View>
      <Column style={CommonStyles.flex}>
        <AppTab
          // When the learning tab disappears, `AppTab` has to start again: otherwise, the removed tab would
          // stay active.
          key={String(hasLearning)}
          tabs={tabs()}
          initialIndex={tabIndex}
          navigateToExplore={navigateToExplore}
          onChange={changeTab}
        />
      </Column>
    </>
  );

  const insets = useInsets();
  const sidePadding = useSidePadding();
  const canLeave = Boolean(AppHelper.getAppUser()?.isSelfServiceEnabled() && details.isSelfEnrolled);
  return (
    <ClearPage style={[styles.page, { paddingBottom: insets.bottom }, sidePadding]}>
      <StatusBarConfiguration translucent barStyle={BarStyle.LIGHT} />
      <AppCollapsibleHeader
        image={details.imageUrl ?? ''}
        title={details.name ?? ''}
        categoryNameChild={details.programCategoryName}
        headerLeft={<HeaderBack onPress={() => navigation.goBack()} tint={CurrentTheme.Theme.WHITE} />}
        headerRight={
          <View style={styles.headerEnd}>
            {canLeave && (
              <UnenrolLink
                skillId={skillId}
                roleName={details.userSkillRoleName ?? ''}
                onLeft={() => closeOwnScreen(navigation)}
              />
            )}
            <PaidSkillButton skillId={skillId} navigation={navigation} />
          </View>
        }
        hasOwnScroll={hasLists && skill.loadingState === LoadingState.FETCHED_AND_AVAILABLE}
        heightAboveScroll={heightAboveTabs}
      >
        <DataFetchAndDisplayPattern
          loadingState={skill.loadingState}
          retry={skill.retry}
          showFetchingMessage={() => (
            <Column>
              <PlaceholderWidget widgetKey={DashboardWidgetKeys.TODO} horizontal={false} numberOfItems={6} />
            </Column>
          )}
          showData={showData}
        />
      </AppCollapsibleHeader>
      {tabIndex === Tab.LEARNING && kind === 'modules' && filter.hasModules && (
        <FilterSortButton
          filterCount={filter.filterCount}
          sortBy={sortOptions.find(({ key }) => key === sortBy)?.display}
          onPressSortButton={() => sorts.current?.open()}
          onPressFilterButton={filter.openFilter}
          containerStyle={readingColumn}
        />
      )}
      <SortOptionsPopup ref={sorts} options={sortOptions} sortBy={sortBy} onSelect={setSortBy} />
      {isFromAddSkill && (
        <BottomBar isBare style={readingColumn}>
          <AppButton
            buttonNeutral
            title={fillTerms(isSelected ? mySkills.deselectSkill : mySkills.selectSkill)}
            onPress={onSelectSkill}
            containerStyle={styles.select}
          />
        </BottomBar>
      )}
    </ClearPage>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  strip: { height: 5, backgroundColor: Theme.LIGHTGREY },
  headerEnd: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  select: { height: 40, borderRadius: 0, backgroundColor: Theme.PRIMARYCOLOR },
});
