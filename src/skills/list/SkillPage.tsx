import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { containsText } from '../../core/lib/containsText';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import type { Skill } from '../../models/Skill';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { gridColumns } from '../../ui/cards/gridColumns';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { keepSelection } from '../../ui/filters/filterSelection';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { SearchInputView } from '../../ui/SearchInputView';
import { canPickSkills } from '../canPickSkills';
import { SkillFilter } from '../SkillFilter';
import { SkillFilterBar } from '../SkillFilterBar';
import { CopyNotice } from './CopyNotice';
import { openSkill } from './openSkill';
import { SkillEmptyView } from './SkillEmptyView';
import type { SkillListViewProps } from './SkillListView';
import { SkillListViewWithoutProgramsFilterView } from './SkillListViewWithoutProgramsFilterView';
import { useSkills } from './useSkills';

/** A whole list of skills, with search and filter. */
export function SkillPage(props: SkillListViewProps) {
  const { navigation, route, apiUrl, customTodoSkills, isEmpty, onRendered } = props;
  const { programId, isSelfEnrolled, fromProgramWidget } = route.params ?? {};
  const { module, skills: texts } = CurrentLanguage.Language;
  const placeholderText = fillTerms(module.searchSkill);
  const { searchText, setSearchText } = useHeaderSearch(navigation, { placeholderText });
  const [selection, setSelection] = useState<FilterCategory[]>([]);

  const hasOffered = useRef(false);
  const load = useSkills({
    apiUrl,
    programId,
    isSelfEnrolled,
    customTodoSkills,
    onLoaded: ({ length: count }) => {
      if (count > 0) {
        onRendered?.({ count });
        return;
      }
      isEmpty?.(true);
      // Send the learner to choose skills only once, although the list also loads again after each enrolment.
      if (hasOffered.current || !navigation.isFocused() || !canPickSkills()) return;
      hasOffered.current = true;
      navigateToScreen(navigation, RouteNames.SKILL_EXPLORE_VIEW, { onUpdatingSkills: load.refresh });
    },
  });

  const { data } = load;
  const count = data?.length;
  const told = route.params?.count;
  const reportCount = useEffectEvent((loaded: number) => {
    // The screen's header shows `title`; the tabs of the home screen show `count`.
    const title = fillTerms(module.mySkillsWithCount, { count: loaded > 0 ? `(${loaded})` : '' });
    navigation.setParams({ count: loaded, title });
  });
  // The menu reopens this tab with new parameters, without the count: set it again.
  useEffect(() => {
    if (count !== undefined && told !== count) reportCount(count);
  }, [count, told]);

  const { categories, filterCount, found, emptyText } = useMemo(() => {
    const all = data ?? [];
    const current = keepSelection(
      SkillFilter.getFilterCategoriesFromSkills(all, fromProgramWidget),
      selection,
    );
    const filtered = SkillFilter.getFilteredSkills(current, all);
    const matches = filtered.skills.filter(({ name }) => containsText(name, searchText));
    const { filterEmptyText, searchEmptyText } = texts.emptyView;
    return {
      categories: current,
      filterCount: filtered.filterCount,
      found: matches,
      emptyText: filtered.skills.length === 0 ? filterEmptyText : searchEmptyText,
    };
  }, [data, selection, searchText, fromProgramWidget, texts]);

  // The header has a search field only on the full-screen list.
  const hasOwnSearch = route.name !== RouteNames.MAXED_SINGLE_WIDGET_VIEW;
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => <LoadingCards horizontal={false} />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal={false} retry={load.retry} />}
      showEmptyData={() => <SkillEmptyView isOfProgram={Boolean(fromProgramWidget)} />}
      showData={() => (
        <View style={CommonStyles.flex}>
          {hasOwnSearch && (
            <SearchInputView
              value=""
              placeholderText={placeholderText}
              onChangeText={setSearchText}
              containerStyle={styles.search}
            />
          )}
          <CopyNotice />
          {found.length > 0 ? (
            <SkillListViewWithoutProgramsFilterView
              skillsData={found}
              numberOfColumns={gridColumns()}
              refreshing={load.isRefreshing}
              onRefresh={load.refresh}
              onPress={({ skillId }: Skill) => openSkill(navigation, skillId)}
              listContainerStyle={props.listContainer}
              listContentContainer={props.listContentContainer}
            />
          ) : (
            <SkillEmptyView text={emptyText} />
          )}
          {categories.length > 0 && (
            <SkillFilterBar categories={categories} filterCount={filterCount} onChange={setSelection} />
          )}
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({
  search: { height: 44, marginHorizontal: 12, marginVertical: 10, borderRadius: 8 },
});
