import { useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { keepSelection } from '../../ui/filters/filterSelection';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { MY_SKILL_LEARNING_KEYS } from '../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useStableCallback } from '../../ui/useStableCallback';
import { openEnrolledSkills } from '../openEnrolledSkills';
import { SkillCategoryChips } from '../SkillCategoryChips';
import { SkillFilter } from '../SkillFilter';
import { SkillFilterBar } from '../SkillFilterBar';
import { skillSorts } from '../skillSorts';
import { countByType, findSkillsToAdd, ofType } from './findSkillsToAdd';
import type { AddListProps } from './MySkillAddListView';
import { SkillGrid } from './SkillGrid';
import { useSkillsToAdd } from './useSkillsToAdd';

const { A_TO_Z } = MY_SKILL_LEARNING_KEYS;

interface FooterProps {
  count: number;
  onViewEnrolled: () => void;
  onProceed: () => void;
}

function Footer({ count, onViewEnrolled, onProceed }: FooterProps) {
  const { mySkills, common } = CurrentLanguage.Language;
  return (
    <BottomBar isBare style={styles.footer}>
      <AppButton
        buttonNeutral
        title={fillTerms(mySkills.viewEnrolledSkills)}
        textType={TextType.SSEMIBOLD}
        onPress={onViewEnrolled}
        touchableStyle={styles.half}
        containerStyle={[styles.button, styles.outlined]}
        textStyle={styles.outlinedText}
        testID="add-skills-enrolled"
      />
      <AppButton
        buttonNeutral
        title={count > 0 ? `${common.proceedText} (${count})` : common.proceedText}
        textType={TextType.SSEMIBOLD}
        disabled={count === 0}
        onPress={onProceed}
        touchableStyle={styles.half}
        containerStyle={[styles.button, count === 0 && styles.off]}
        textStyle={count === 0 && styles.offText}
        testID="add-skills-proceed"
      />
    </BottomBar>
  );
}

/** The first step of adding skills: the learner picks some, one type of skills at a time. */
export function SkillsToAdd({ navigation, route, searchText }: AddListProps) {
  const isClassic = route.name === RouteNames.MY_SKILL_ADD_LIST;
  const { skills, types, ...load } = useSkillsToAdd({ response: route.params?.response });
  const [pickedIds, setPickedIds] = useState<number[]>([]);
  const [chosenType, setChosenType] = useState<string>();
  const [selection, setSelection] = useState<FilterCategory[]>([]);
  const [sortBy, setSortBy] = useState<string>(A_TO_Z);
  const sortPopup = useRef<ModalBoxHandle>(null);

  // Leave out picked skills that are no longer offered after a reload.
  const selectedIds = pickedIds.filter((id) => skills.some(({ skillId }) => skillId === id));
  const type =
    types.find((name) => name === chosenType) ??
    types.find((name) => ofType(skills, name).length > 0) ??
    types[0];
  const { filters, filterCount, found, counts } = useMemo(() => {
    const offered = SkillFilter.getFilterCategoriesFromSkills(ofType(skills, type), true);
    const current = keepSelection(offered, selection);
    return {
      filters: current,
      counts: countByType(skills, searchText),
      ...findSkillsToAdd({
        skills,
        type,
        filters: current,
        isFilteredWithinType: isClassic,
        searchText,
        sortBy,
      }),
    };
  }, [skills, type, selection, searchText, sortBy, isClassic]);

  const changeFilters = (chosen: FilterCategory[]) => {
    setSelection(chosen);
    if (SkillFilter.checkFilterEnableAndGetFilteredCategories(chosen).filterCount === 0) setSortBy(A_TO_Z);
  };
  const chooseType = (name: string) => {
    setChosenType(name);
    if (filterCount > 0) changeFilters([]);
  };
  const drop = (id: number) => setPickedIds((ids) => ids.filter((other) => other !== id));
  const toggleSelection = useStableCallback((id: number) =>
    setPickedIds((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id])),
  );
  const viewEnrolled = () => {
    AppEvents.fire('viewEnrolledSkills');
    openEnrolledSkills(navigation);
  };
  const proceed = () =>
    navigateToScreen(navigation, route.name, {
      showingSelectedSkills: true,
      selectedSkills: selectedIds,
      removeUnselectedSkills: drop,
    });

  const sortOptions = skillSorts.sortOptionsKeysAlphabetOrder();
  const showData = () => (
    <>
      {types.length > 0 && (
        <View>
          <AppText type={TextType.SSEMIBOLD} style={styles.label}>
            {fillTerms(CurrentLanguage.Language.mySkills.skillType)}
          </AppText>
          <SkillCategoryChips names={types} selected={type} onSelect={chooseType} counts={counts} />
        </View>
      )}
      <View style={CommonStyles.flex}>
        <SkillGrid
          skills={found}
          selectedIds={selectedIds}
          toggleSelection={toggleSelection}
          navigation={navigation}
          hasDetails={isClassic}
        />
      </View>
      <Footer count={selectedIds.length} onViewEnrolled={viewEnrolled} onProceed={proceed} />
      <SkillFilterBar
        categories={filters}
        filterCount={filterCount}
        onChange={changeFilters}
        isClosedByReset
        sortBy={sortOptions.find(({ key }) => key === sortBy)?.display}
        onPressSortButton={() => sortPopup.current?.open()}
      />
      <SortOptionsPopup ref={sortPopup} options={sortOptions} sortBy={sortBy} onSelect={setSortBy} />
    </>
  );
  return (
    <View style={[CommonStyles.flex, CommonStyles.bgColor]}>
      <DataFetchAndDisplayPattern
        loadingState={load.loadingState}
        showFetchingMessage={() => <LoadingCards horizontal={false} />}
        showOfflineNotAvailableMessage={() => <FailedCards horizontal={false} retry={load.retry} />}
        showData={showData}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  label: { paddingTop: 12, paddingHorizontal: 16, color: Theme.TEXTCOLOR },
  footer: { flexDirection: 'row', gap: 12, paddingVertical: 10, paddingHorizontal: 16 },
  half: { flex: 1 },
  button: { height: 40, paddingHorizontal: 8, elevation: 0, shadowOpacity: 0 },
  outlined: { borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.WHITE },
  outlinedText: { color: Theme.PRIMARYCOLOR },
  off: { borderWidth: 1, borderColor: Theme.GREY2, backgroundColor: Theme.WHITE },
  offText: { color: Theme.MYSKILLGREY },
});
