import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { ExploreModuleListingUnderASkill } from '../../modules/lists/ExploreModuleListingUnderASkill';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import {
  type ModuleSearchState,
  moduleNlpSearchResultReducer,
  NlpSearchActions,
} from '../../ui/filters/moduleNlpSearchResultReducer';
import { getFilterOptions } from '../../ui/filters/NLPSearchFilterTypes';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { getSelectedFacetsFromFilters, type SelectedFacet } from '../../ui/filters/searchFacets';
import { SEARCH_PAGE_SIZE } from '../../ui/filters/searchResultState';
import { SEARCH_SORT_KEYS } from '../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { AppContextAwareTwoLevelFiltering } from '../filters/AppContextAwareTwoLevelFiltering';
import { getNLPSearchResults, type ModuleSearchQuery } from '../requests';
import { NextPageRow, NoResultsView, ResultCount, ResultPlaceholder } from './resultViews';
import { emptySearch, usePagedSearch } from './usePagedSearch';

interface ModuleNlpSearchResultsViewProps {
  searchText: string;
  navigation: Navigation;
  skillIdToFilter?: number | string;
  canShowActivityName: boolean;
  canShowSkillName: boolean;
  toExcludeEnrolledModules?: boolean;
  isFromAddSkill?: boolean;
}

const createState = (): ModuleSearchState => ({
  ...emptySearch,
  sortBy: AppHelper.getAppUser().getDefaultSearchSortType() || SEARCH_SORT_KEYS.RELEVANCE,
});

/** The sort options to choose from. The organisation's default sort works even if it is not among them. */
export const moduleSortOptions = () => {
  const { relevance, popularity, recency } = CurrentLanguage.Language.filter;
  return [
    { key: SEARCH_SORT_KEYS.RELEVANCE, display: relevance },
    { key: SEARCH_SORT_KEYS.POPULARITY, display: popularity },
    { key: SEARCH_SORT_KEYS.RECENCY, display: recency },
  ];
};

/** Modules found by a search. The server sorts and filters them and sends them page by page. */
export function ModuleNlpSearchResultsView(props: ModuleNlpSearchResultsViewProps) {
  const { searchText, navigation, skillIdToFilter, toExcludeEnrolledModules } = props;
  const panel = useRef<ModalBoxHandle>(null);
  const sorts = useRef<ModalBoxHandle>(null);

  const queryWith = (
    { sortBy, skipCount }: ModuleSearchState,
    filters: SelectedFacet[],
    pageSize: number,
  ): ModuleSearchQuery => ({
    skillId: skillIdToFilter,
    stringParameter: searchText.trim(),
    pageSize,
    skipCount,
    filters,
    sortType: sortBy.toLowerCase(),
    toIncludeProficiecyLevelFilter: ApplicationSettingsHelper.toIncludeProficiecyLevelFilter,
  });
  const search = usePagedSearch({
    reducer: moduleNlpSearchResultReducer,
    createState,
    subject: `${searchText}/${skillIdToFilter}`,
    replyAction: NlpSearchActions.NLP_SEARCH,
    ask: (state) =>
      getNLPSearchResults({
        ...queryWith(state, state.selectedFacets, SEARCH_PAGE_SIZE),
        toExcludeEnrolledModules,
      }),
  });
  const { state, dispatch } = search;
  const { totalRecordsCount, filterCount, searchResults, sortBy } = state;
  useRefreshEvents(['refreshSearchResults', 'refreshSearchResult'], search.restart);

  const { terms, module } = CurrentLanguage.Language;
  const title = search.count > 0 ? module.moduleNameWithResultCountText : terms.modules;
  useEffect(() => {
    navigation.setOptions({ title: fillTerms(title, { count: search.count }) });
  }, [navigation, title, search.count]);

  const countFacets = async (query: ModuleSearchQuery, selectedFacets: SelectedFacet[]) => {
    const { filterFacets, facets } = await getNLPSearchResults(query);
    return {
      selectedFacets,
      contextAwareCategories: getFilterOptions(filterFacets ?? facets ?? [], selectedFacets),
    };
  };

  const options = moduleSortOptions();
  const showData = () => (
    <View style={styles.page}>
      {searchText !== '' && (
        <ResultCount
          count={totalRecordsCount}
          searchText={searchText.includes('tag:') ? undefined : searchText}
        />
      )}
      {searchResults.length === 0 ? (
        <NoResultsView />
      ) : (
        <ExploreModuleListingUnderASkill
          scrollTypeHorizontal={false}
          modules={searchResults}
          navigation={navigation}
          showEnrollButton={false}
          isInResultsMode={props.canShowActivityName}
          canShowSkillName={props.canShowSkillName}
          isFromAddSkill={props.isFromAddSkill}
          isFromSearch
          onEndReached={search.loadNextPage}
          updateModuleEnrollmentStatus={(moduleId) =>
            dispatch({ type: NlpSearchActions.UPDATE_ENROLLMENT_STATUS, payload: moduleId })
          }
        />
      )}
      <NextPageRow {...search} />
      <FilterSortButton
        sortBy={options.find(({ key }) => key === sortBy)?.display}
        filterCount={filterCount}
        onPressSortButton={() => sorts.current?.open()}
        onPressFilterButton={() => panel.current?.open()}
      />
      <AppContextAwareTwoLevelFiltering
        isSectionWise
        filterRef={panel}
        filterCategories={state.filterCategories}
        initialFiltersCategories={state.initialFiltersCategories}
        filterCount={filterCount}
        onApply={(categories) => {
          panel.current?.close();
          search.applyFilter(categories);
        }}
        onCancel={() => panel.current?.close()}
        getSearchParamsAndUpdatedFacets={(categories) => {
          const updatedFacets = getSelectedFacetsFromFilters(categories);
          return { searchParams: queryWith(state, updatedFacets, 0), updatedFacets };
        }}
        onTriggerOfDebounce={countFacets}
      />
      <SortOptionsPopup
        ref={sorts}
        options={options}
        sortBy={sortBy}
        onSelect={(key: string) => dispatch({ type: NlpSearchActions.SORT_BY, payload: key })}
      />
    </View>
  );

  return (
    <DataFetchAndDisplayPattern
      loadingState={search.loadingState}
      retry={search.retry}
      showFetchingMessage={() => <ResultPlaceholder />}
      showEmptyData={() => <NoResultsView />}
      showData={showData}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
