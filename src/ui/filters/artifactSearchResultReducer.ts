import { readNumber, readRecords } from '../../core/lib/readValues';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import type { FilterCategory } from './FilterCategory';
import { getArtifactFilterCategories, getSelectedFacetsFromFilters, type SearchFacet } from './searchFacets';
import {
  isOvertaken,
  nextPage,
  SEARCH_PAGE_SIZE,
  type SearchReply,
  type SearchResultState,
  startAgain,
  withFilter,
  withFilterReset,
  withPage,
} from './searchResultState';

export const ArtifactSearchActions = {
  ARTIFACT_SEARCH: 'artifactSearch',
  END_REACHED: 'endReached',
  FILTER_RESET: 'filterReset',
  FILTER_APPLY: 'filterApply',
  CUSTOM_FILTER_APPLY: 'customFilterApply',
  /** For another search text: back to the first page. */
  RESET_SKIP_COUNT: 'resetSkipCount',
} as const;

export interface ArtifactSearchState extends SearchResultState<any> {
  /** The results that pass a filter applied on the device. */
  filteredResults: any[];
  filterFacets: SearchFacet[];
}

type Action =
  | { type: typeof ArtifactSearchActions.ARTIFACT_SEARCH; payload: SearchReply }
  | { type: typeof ArtifactSearchActions.END_REACHED | typeof ArtifactSearchActions.RESET_SKIP_COUNT }
  | {
      type: typeof ArtifactSearchActions.FILTER_RESET | typeof ArtifactSearchActions.FILTER_APPLY;
      payload: FilterCategory[];
    }
  | {
      type: typeof ArtifactSearchActions.CUSTOM_FILTER_APPLY;
      payload: { categories: FilterCategory[]; response: { filterFacets: SearchFacet[]; results: any[] } };
    };

function withReply(state: ArtifactSearchState, reply: SearchReply): ArtifactSearchState {
  if (isOvertaken(reply, state)) return state;
  const { sourceImages, ...response } = reply.response ?? {};
  const results = readRecords(response.results);
  const filterFacets = readRecords<SearchFacet>(response.filterFacets);
  const filterCategories = getArtifactFilterCategories(filterFacets, state.selectedFacets);
  return {
    ...state,
    ...withPage(state, {
      items: results.map((record) => new ArtifactModule(record, sourceImages)),
      hasMore: results.length >= SEARCH_PAGE_SIZE,
    }),
    filterCategories,
    filterFacets,
    totalRecordsCount: readNumber(response.count, 0),
    canLoadMore: false,
    ...(reply.canUpdateInitialFilters && { initialFiltersCategories: filterCategories }),
  };
}

/** Results, pages and filters of one content-item search. */
export function artifactSearchResultReducer(state: ArtifactSearchState, action: Action): ArtifactSearchState {
  switch (action.type) {
    case ArtifactSearchActions.ARTIFACT_SEARCH:
      return withReply(state, action.payload);
    case ArtifactSearchActions.END_REACHED:
      return nextPage(state);
    case ArtifactSearchActions.RESET_SKIP_COUNT:
      return startAgain(state);
    case ArtifactSearchActions.FILTER_RESET:
      return withFilterReset(state, action.payload);
    case ArtifactSearchActions.FILTER_APPLY:
      return withFilter(state, action.payload);
    case ArtifactSearchActions.CUSTOM_FILTER_APPLY: {
      const { categories, response } = action.payload;
      const selectedFacets = getSelectedFacetsFromFilters(categories);
      return {
        ...state,
        filteredResults: response.results,
        totalRecordsCount: response.results.length,
        filterFacets: response.filterFacets,
        selectedFacets,
        filterCount: selectedFacets.length,
        filterCategories: categories,
        skipCount: 0,
        canLoadMore: false,
        hasNoMoreSearchResults: true,
      };
    }
    default:
      return state;
  }
}
