import { useEffect, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_ICON_HEIGHT, EMPTY_VIEW_ICON_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { ClearPage, usePageInsets } from '../../ui/bottomPadding';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { type SortOption, SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { EXPLORE_MORE_SKILLS_SORT_OPTIONS_KEYS as Keys, SORT_ORDER_TYPES } from '../../ui/filters/sortKeys';
import { cardRow } from '../../ui/lists/cardRow';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { Touchable } from '../../ui/Touchable';
import { useLatest } from '../../ui/useLatest';
import { getAllSkillsForJourney, type JourneySkill } from '../requests';
import { useFailedLoad } from '../useFailedLoad';
import { AdaptiveJourneyMoreSkillItem } from './AdaptiveJourneyMoreSkillItem';
import {
  categoryWithMatch,
  findSkills,
  groupSkills,
  type SkillCategory,
  type SkillSort,
} from './exploreMoreSkills';

const { ASCENDING, DESCENDING } = SORT_ORDER_TYPES;

function getSortOptions(): SortOption[] {
  const { adaptiveJourney } = CurrentLanguage.Language;
  return [
    { key: Keys.REMAINING_LEARNING_HRS, display: adaptiveJourney.sortRemainingLearningHrs, order: ASCENDING },
    { key: Keys.SKILL_NAME, display: fillTerms(adaptiveJourney.skillName), order: ASCENDING },
    {
      key: Keys.CURRENT_SKILL_SCORE,
      display: fillTerms(adaptiveJourney.currentSkillScore),
      order: ASCENDING,
    },
  ];
}

interface CategoryBarProps {
  categories: SkillCategory[];
  active: number | undefined;
  onPress: (programCategoryId: number) => void;
}

const CategoryBar = ({ categories, active, onPress }: CategoryBarProps) => (
  <View>
    <ScrollView horizontal {...cardRow} accessibilityRole="tablist" contentContainerStyle={styles.chips}>
      {categories.map(({ programCategoryId, programCategoryName }) => {
        const isActive = programCategoryId === active;
        return (
          <Touchable
            key={programCategoryId}
            accessibilityRole="tab"
            aria-selected={isActive}
            onPress={() => onPress(programCategoryId)}
            style={[styles.chip, isActive && styles.activeChip]}
          >
            <AppText
              type={isActive ? TextType.SEMIBOLD : TextType.MEDIUM}
              style={isActive ? styles.activeText : styles.text}
            >
              {programCategoryName || CurrentLanguage.Language.filter.otherText}
            </AppText>
          </Touchable>
        );
      })}
    </ScrollView>
  </View>
);

/** Every skill of the journey that still has hours to reach. */
export function AdaptiveJourneyMoreSkillsInfoView({
  navigation,
  route,
}: ScreenProps<'ADAPTIVE_JOURNEY_MORE_SKILLS_INFO_VIEW'>) {
  const journeyId = route.params?.journeyId ?? 0;
  const load = useLoad({
    key: ['journeySkills', journeyId],
    load: async () =>
      journeyId > 0 ? groupSkills(await getAllSkillsForJourney(journeyId)) : Promise.reject(),
  });
  useRefreshEvents(['refreshAdaptiveJourney'], load.refresh);
  const categories = load.data ?? [];
  const [searchText, setSearchText] = useState('');
  const [chosenId, setChosenId] = useState<number | undefined>();
  const [sort, setSort] = useState<SkillSort>({ sortBy: Keys.REMAINING_LEARNING_HRS, order: DESCENDING });
  const popup = useRef<ModalBoxHandle>(null);
  const { bottom } = usePageInsets();
  const { adaptiveJourney, coach, module } = CurrentLanguage.Language;

  const active = categories.find(({ programCategoryId }) => programCategoryId === chosenId) ?? categories[0];
  const skills = active ? findSkills(active.skills, searchText, sort) : [];

  const search = (text: string) => {
    setSearchText(text);
    if (text && active) setChosenId(categoryWithMatch(categories, text, sort, active.programCategoryId));
  };
  const newestSearch = useLatest(search);
  // biome-ignore lint/correctness/useExhaustiveDependencies: sets up the header once
  useEffect(() => {
    navigation.setParams({
      title: fillTerms(adaptiveJourney.exploreMoreSkills),
      enableSearch: true,
      placeholderText: fillTerms(adaptiveJourney.searchSkill),
      onSubmit: (text: string) => newestSearch.current(text),
      clearSearch: () => setSearchText(''),
    });
  }, []);

  useFailedLoad(load, adaptiveJourney.failedFetchingSkills);

  const open = (skill: JourneySkill) =>
    navigateToScreen(navigation, RouteNames.ADAPTIVE_SKILL_JOURNEY_FULLSCREEN_VIEW, {
      skill: { ...skill, skillName: skill.name },
      journeyId,
      title: skill.name,
    });
  const options = getSortOptions();
  return (
    <ClearPage style={[styles.page, { paddingBottom: bottom }]}>
      <DataFetchAndDisplayPattern
        {...load}
        showEmptyData={() => (
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.moduleEmptyVIEW}
            width={EMPTY_VIEW_ICON_WIDTH}
            height={EMPTY_VIEW_ICON_HEIGHT}
            text={fillTerms(module.emptyView.noSkillsMapToLearn)}
          />
        )}
        showData={() => (
          <>
            <CategoryBar categories={categories} active={active?.programCategoryId} onPress={setChosenId} />
            {skills.length > 0 ? (
              <>
                <View style={styles.page}>
                  <List
                    // A new key takes the list back to its top when the sort order or category changes.
                    key={`${active?.programCategoryId}-${sort.sortBy}-${sort.order}`}
                    items={skills}
                    keyExtractor={({ skillId }) => String(skillId)}
                    showsVerticalScrollIndicator={false}
                    renderItem={({ item }) => (
                      <AdaptiveJourneyMoreSkillItem skill={item} onPress={() => open(item)} />
                    )}
                  />
                </View>
                <FilterSortButton
                  showFilter={false}
                  sortBy={options.find(({ key }) => key === sort.sortBy)?.display}
                  onPressSortButton={() => popup.current?.open()}
                />
              </>
            ) : (
              <AppEmptyDataView
                isSVG
                icon={SvgAssets.skillEmptyVIEW}
                width={60}
                height={60}
                text={fillTerms(coach.skillsEmptyText)}
              />
            )}
            <SortOptionsPopup
              ref={popup}
              options={options}
              sortBy={sort.sortBy}
              orderBy={sort.order}
              onSelect={(sortBy, order = sort.order) => setSort({ sortBy, order })}
            />
          </>
        )}
      />
    </ClearPage>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  chips: { gap: 20, padding: 16 },
  chip: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 5,
    backgroundColor: Theme.GREY2,
  },
  activeChip: { backgroundColor: Theme.PRIMARYCOLOR },
  text: { color: Theme.TEXTCOLOR },
  activeText: { color: Theme.WHITE },
});
