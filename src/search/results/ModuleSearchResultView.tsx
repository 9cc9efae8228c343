import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { LearnerModule } from '../../models/module/LearnerModule';
import { ExploreModuleListingUnderASkill } from '../../modules/lists/ExploreModuleListingUnderASkill';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppTwoLevelFilters } from '../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { deselectAll } from '../../ui/filters/filterSelection';
import { NLPSearchFilterTypes } from '../../ui/filters/NLPSearchFilterTypes';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import {
  getSelectedFacetsFromFilters,
  isChosen,
  type SearchFacet,
  type SelectedFacet,
} from '../../ui/filters/searchFacets';
import { SEARCH_SORT_KEYS } from '../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { getNLPSearchResults } from '../requests';
import { moduleSortOptions } from './ModuleNlpSearchResultsView';
import { ModuleSafeSearchResultsView } from './ModuleSafeSearchResultsView';
import { NextPageRow, NoResultsView, ResultCount, ResultPlaceholder } from './resultViews';

const PAGE_SIZE = 15;

interface ModuleSearchResultViewProps {
  searchText?: string;
  /** An empty search text finds all modules. */
  showAllModules?: boolean;
  skillId?: number;
  /** Filters that apply only to the first search text. */
  defaultFilterOptions?: SelectedFacet[];
  canShowActivityName?: boolean;
  canShowSkillName?: boolean;
  hideSearchResultText?: boolean;
  navigation: Navigation;
}

/** The filter categories. Those without options in the reply stay, but are empty. */
const getNLPFilterOptions = (facets: SearchFacet[], selected: SelectedFacet[]): FilterCategory[] =>
  NLPSearchFilterTypes().map((row) => ({
    ...row,
    options: (facets.find(({ fieldName }) => fieldName === row.key)?.options ?? []).map((option) => ({
      ...option,
      isSelected: isChosen(selected, row.key, option.value),
    })),
  }));

interface PagedResultsProps extends ModuleSearchResultViewProps {
  searchText: string;
  sortBy: string;
  onSort: (key: string) => void;
}

function PagedResults(props: PagedResultsProps) {
  const { searchText, skillId = 0, navigation, sortBy, defaultFilterOptions = [] } = props;
  const [firstFilters] = useState(defaultFilterOptions);
  const [filters, setFilters] = useState(firstFilters);
  const [categories, setCategories] = useState<FilterCategory[]>([]);
  const panel = useRef<ModalBoxHandle>(null);
  const sorts = useRef<ModalBoxHandle>(null);

  const list = usePagedList<LearnerModule>({
    key: ['moduleSearchResult', searchText, skillId, sortBy, filters],
    pageSize: PAGE_SIZE,
    loadPage: async ({ offset }) => {
      const { results, facets, totalRecordsCount } = await getNLPSearchResults({
        skillId,
        stringParameter: searchText.trim(),
        pageSize: PAGE_SIZE,
        skipCount: offset,
        filters,
        sortType: sortBy.toLowerCase(),
      });
      // Once the learner has filtered, the panel keeps its categories with the selected options.
      if (filters === firstFilters || filters.length === 0) {
        setCategories(getNLPFilterOptions(facets ?? [], filters));
      }
      return { items: results.map((record) => new LearnerModule(record)), totalCount: totalRecordsCount };
    },
  });
  useRefreshEvents(['refreshSearchResults', 'refreshSearchResult'], list.refreshInPlace);

  const { totalCount = 0 } = list;
  const { terms, module } = CurrentLanguage.Language;
  const title = totalCount > 0 ? module.moduleNameWithResultCountText : terms.modules;
  useEffect(() => {
    navigation.setOptions({ title: fillTerms(title, { count: totalCount }) });
  }, [navigation, title, totalCount]);

  const apply = (chosen: FilterCategory[]) => {
    panel.current?.close();
    setCategories(chosen);
    setFilters(getSelectedFacetsFromFilters(chosen));
  };
  const options = moduleSortOptions();
  return (
    <DataFetchAndDisplayPattern
      {...list}
      showFetchingMessage={() => <ResultPlaceholder />}
      showEmptyData={() => <NoResultsView />}
      showData={() => (
        <View style={styles.page}>
          {!props.hideSearchResultText && <ResultCount count={totalCount} searchText={searchText} />}
          <ExploreModuleListingUnderASkill
            scrollTypeHorizontal={false}
            modules={list.items}
            navigation={navigation}
            showEnrollButton={false}
            isInResultsMode={props.canShowActivityName}
            canShowSkillName={props.canShowSkillName ?? true}
            onEndReached={list.loadNextPage}
          />
          <NextPageRow {...list} retry={list.retryNextPage} />
          <FilterSortButton
            filterCount={filters.length}
            sortBy={options.find(({ key }) => key === sortBy)?.display}
            onPressFilterButton={() => panel.current?.open()}
            onPressSortButton={() => sorts.current?.open()}
          />
          <AppTwoLevelFilters
            isSectionWise
            forwardedRef={panel}
            categories={categories}
            filterCount={filters.length}
            levelOneStyle={styles.categories}
            onApply={apply}
            onReset={(chosen) => apply(deselectAll(chosen))}
            onCancel={() => panel.current?.close()}
          />
          <SortOptionsPopup ref={sorts} options={options} sortBy={sortBy} onSelect={props.onSort} />
        </View>
      )}
    />
  );
}

/** The modules found by a search, as a tab. It uses the kind of search that the organisation has. */
export function ModuleSearchResultView(props: ModuleSearchResultViewProps) {
  const { searchText = '', navigation, canShowActivityName = false, canShowSkillName = true } = props;
  const [user] = useState(() => AppHelper.getAppUser());
  const [sortBy, setSortBy] = useState<string>(
    () => user.getDefaultSearchSortType() || SEARCH_SORT_KEYS.RELEVANCE,
  );
  const [firstText] = useState(searchText);
  const [isFirstSearch, setFirstSearch] = useState(true);
  if (isFirstSearch && searchText !== firstText) setFirstSearch(false);

  if (!isFirstSearch && !searchText.trim() && !props.showAllModules) {
    return (
      <ExploreModuleListingUnderASkill scrollTypeHorizontal={false} modules={[]} navigation={navigation} />
    );
  }
  if (!user.isNLPSearchEnabled()) {
    return (
      <ModuleSafeSearchResultsView
        searchText={searchText}
        navigation={navigation}
        canShowActivityName={canShowActivityName}
        canShowSkillName={canShowSkillName}
        hideSearchResultText={props.hideSearchResultText}
      />
    );
  }
  return (
    <PagedResults
      key={searchText}
      {...props}
      searchText={searchText}
      defaultFilterOptions={isFirstSearch ? props.defaultFilterOptions : undefined}
      sortBy={sortBy}
      onSort={setSortBy}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 }, categories: { height: 200 } });
