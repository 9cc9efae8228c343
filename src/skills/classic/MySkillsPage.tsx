import { useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { containsText } from '../../core/lib/containsText';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { logFailure } from '../../models/logFailure';
import type { SkillRecord } from '../../models/Skill';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import { CardGrid } from '../../ui/cards/CardGrid';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { gridColumns } from '../../ui/cards/gridColumns';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { DoubleTapShield } from '../../ui/dialogs/DoubleTapShield';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FILTER_HEIGHT } from '../../ui/filters/FilterSortButton';
import { keepSelection } from '../../ui/filters/filterSelection';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { MY_SKILL_LEARNING_KEYS } from '../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useLater } from '../../ui/useLater';
import { AddSkillButton, underAddSkill } from '../AddSkillButton';
import { SkillAssessmentProgressCard } from '../assessments/SkillAssessmentProgressCard';
import { MySkillsEmptyView } from '../MySkillsEmptyView';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { SkillCategoryChips } from '../SkillCategoryChips';
import { SkillFilter } from '../SkillFilter';
import { SkillFilterBar } from '../SkillFilterBar';
import { showSkillFailure } from '../showSkillFailure';
import { getSkillScore, getSkillScoreById } from '../skillRequests';
import { skillSorts } from '../skillSorts';
import { changeSkill, withProgress, withScores } from './mySkillRules';
import { getSkillsForLearners } from './requests';
import { useManagerAssigned } from './useManagerAssigned';
import { useSkillCards } from './useSkillCards';

const { A_TO_Z } = MY_SKILL_LEARNING_KEYS;

async function loadSkills(isSelfEnrolled: unknown): Promise<SkillRecord[]> {
  const [skills, scores] = await Promise.all([
    getSkillsForLearners(),
    getSkillScore().catch((failure) => {
      logFailure('MySkillsListView', failure);
      return [];
    }),
  ]);
  const isWanted = (skill: SkillRecord) =>
    typeof isSelfEnrolled !== 'boolean' || skill.isSelfEnrolled === isSelfEnrolled;
  return withProgress(withScores(skills.filter(isWanted), scores));
}

/** All of the learner's skills, one category at a time, with search, filter and sort. */
export function MySkillsPage({ navigation, route }: MySkillsListProps) {
  const { isSelfEnrolled } = route.params ?? {};
  const { isLXPGrowthEnabled, isDisableSkillAssessments } = ApplicationSettingsHelper;
  const { searchText } = useHeaderSearch(navigation, {
    placeholderText: fillTerms(CurrentLanguage.Language.mySkills.searchSkill),
  });
  const [chosenCategory, setChosenCategory] = useState<string>();
  const [selection, setSelection] = useState<FilterCategory[]>([]);
  const [sortBy, setSortBy] = useState<string>(A_TO_Z);
  const [isShowEnrolledSkill, setShowEnrolledSkill] = useState(false);
  const sortPopup = useRef<ModalBoxHandle>(null);
  const isManagerAssigned = useManagerAssigned();
  const [isPushed, setPushed] = useState(false);
  const later = useLater();
  /** Only for a moment: skills drawn later haven't moved, and would ignore quick taps for no reason. */
  const shieldForAMoment = () => {
    setPushed(true);
    later(() => setPushed(false), 1000);
  };

  const load = useLoad({
    key: ['mySkills', 'page', isSelfEnrolled],
    load: () => loadSkills(isSelfEnrolled),
  });
  const { data, refresh, setData } = load;
  useRefreshEvents(['refreshSkillList', 'updateSkillProgress'], refresh);
  useAppEvent('viewEnrolledSkills', () => {
    setShowEnrolledSkill(true);
    refresh();
  });

  const change = (skillId: number, changes: Partial<SkillRecord>) => {
    setData((held) => changeSkill(held, skillId, changes));
    // A reload that started before this change would undo it: load again.
    if (load.isRefreshing) void refresh();
  };
  const { drawCard, boxes } = useSkillCards({
    navigation,
    horizontal: false,
    isShowEnrolledSkill,
    isManagerAssigned,
    change,
    reload: () => fireRefreshEvents('ratedSkills'),
    onCompleted: async (skillId, status) => {
      // The score may fail to load; the card still has to show that the assessment is over.
      const currentSkillScore = await getSkillScoreById(skillId).catch(showSkillFailure);
      AppEvents.fire('mySkill:changed', skillId, {
        ...(typeof currentSkillScore === 'number' && { currentSkillScore }),
        ...(status !== undefined && { status }),
      });
      AppEvents.fire('refreshAssessmentMetric');
    },
  });

  const { names, category, filters, filterCount, found } = useMemo(() => {
    const all = data ?? [];
    const chips = SkillFilter.getProgramCategoryFilters(all);
    const [first] = [...chips].sort((one, other) => one.id - other.id);
    const shown = chips.find(({ programCategoryName }) => programCategoryName === chosenCategory) ?? first;
    const ofCategory = shown
      ? all.filter(({ programCategoryName }) => programCategoryName === shown.programCategoryName)
      : all;
    const current = keepSelection(SkillFilter.getFilterCategoriesFromSkills(ofCategory, true), selection);
    const filtered = SkillFilter.getFilteredSkills(current, ofCategory);
    const matches = filtered.skills.filter(({ name }) => name && containsText(name, searchText));
    return {
      names: chips.map(({ programCategoryName }) => programCategoryName),
      category: shown?.programCategoryName,
      filters: current,
      filterCount: filtered.filterCount,
      found: skillSorts.sortSkillListView(sortBy, matches) ?? matches,
    };
  }, [data, chosenCategory, selection, searchText, sortBy]);

  const sortOptions = skillSorts.sortOptionsKeysAlphabetOrder();
  const chooseCategory = (name: string) => {
    setChosenCategory(name);
    setSelection([]);
    setSortBy(A_TO_Z);
  };
  const head = (
    <>
      {isLXPGrowthEnabled && !isDisableSkillAssessments && (
        <SkillAssessmentProgressCard isViewAll navigation={navigation} onAppear={shieldForAMoment} />
      )}
      {names.length > 0 && <SkillCategoryChips names={names} selected={category} onSelect={chooseCategory} />}
      {isPushed && <DoubleTapShield />}
    </>
  );
  return (
    <View style={[CommonStyles.flex, CommonStyles.bgColor]}>
      <DataFetchAndDisplayPattern
        {...load}
        showFetchingMessage={() => <LoadingCards horizontal={false} />}
        showOfflineNotAvailableMessage={() => <FailedCards horizontal={false} retry={load.retry} />}
        showEmptyData={() => <MySkillsEmptyView searchText="" />}
        showData={() => (
          <>
            {found.length > 0 ? (
              <CardGrid
                items={found}
                keyExtractor={({ skillId }) => String(skillId)}
                renderCard={(skill) => (
                  <>
                    {drawCard(skill)}
                    {isPushed && <DoubleTapShield />}
                  </>
                )}
                numberOfColumns={gridColumns()}
                header={head}
                isRefreshing={load.isRefreshing}
                refresh={refresh}
                contentStyle={underAddSkill}
              />
            ) : (
              <View style={CommonStyles.flex}>
                {head}
                <MySkillsEmptyView searchText={searchText} isFiltered={filterCount > 0} />
              </View>
            )}
            <SkillFilterBar
              categories={filters}
              filterCount={filterCount}
              onChange={(chosen) => {
                setSelection(chosen);
                if (chosen.length === 0) setSortBy(A_TO_Z);
              }}
              sortBy={sortOptions.find(({ key }) => key === sortBy)?.display}
              onPressSortButton={() => sortPopup.current?.open()}
            />
            <SortOptionsPopup ref={sortPopup} options={sortOptions} sortBy={sortBy} onSelect={setSortBy} />
          </>
        )}
      />
      <AddSkillButton navigation={navigation} list="MY_SKILL_ADD_LIST" bottom={FILTER_HEIGHT + 16} />
      {boxes}
    </View>
  );
}
