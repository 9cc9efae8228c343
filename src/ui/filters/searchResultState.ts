import { LoadingState } from '../lists/LoadingState';
import type { FilterCategory } from './FilterCategory';
import { getSelectedFacetsFromFilters, type SelectedFacet } from './searchFacets';

export const SEARCH_PAGE_SIZE = 14;

/** The state that the module search and the content-item search have in common. */
export interface SearchResultState<Item> {
  loadingState: LoadingState;
  searchResults: Item[];
  totalRecordsCount: number;
  /** How many results come before the requested page. */
  skipCount: number;
  /** Whether a further page is being loaded. */
  canLoadMore: boolean;
  hasNoMoreSearchResults: boolean;
  filterCategories: FilterCategory[];
  /** The categories without any filter. Empty if this search was never sent without one. */
  initialFiltersCategories: FilterCategory[];
  selectedFacets: SelectedFacet[];
  /** The number of categories with a selection. */
  filterCount: number;
  /**
   * Changes whenever another request is needed. Send one at each change, and pass the number back with the
   * reply: a reply to an older request is dropped.
   */
  requestNumber?: number;
}

export interface SearchReply {
  response: any;
  canUpdateInitialFilters?: boolean;
  requestNumber?: number;
}

export const isOvertaken = ({ requestNumber }: SearchReply, state: SearchResultState<unknown>): boolean =>
  requestNumber !== undefined && requestNumber !== (state.requestNumber ?? 0);

export const asksAnew = <State extends SearchResultState<unknown>>(state: State): State => ({
  ...state,
  requestNumber: (state.requestNumber ?? 0) + 1,
});

interface Page<Item> {
  items: Item[];
  hasMore: boolean;
}

/** Starts at the first page, maybe for another search text, which has other filters to offer. */
export const startAgain = <State extends SearchResultState<unknown>>(state: State): State =>
  asksAnew({ ...state, skipCount: 0, initialFiltersCategories: [] });

/** The rows and the load state after a page has arrived. A page without new rows is the last one. */
export function withPage<Item extends { moduleId: unknown }>(
  state: SearchResultState<Item>,
  { items, hasMore }: Page<Item>,
) {
  if (state.skipCount > 0) {
    const known = new Set(state.searchResults.map(({ moduleId }) => moduleId));
    const hasNew = items.some(({ moduleId }) => !known.has(moduleId));
    return {
      searchResults: hasNew ? [...state.searchResults, ...items] : state.searchResults,
      loadingState: state.loadingState,
      hasNoMoreSearchResults: !hasMore || !hasNew,
    };
  }
  // An empty result under a filter keeps the list on screen, and with it the button that opens the filter.
  const hasList = items.length > 0 || state.filterCount !== 0;
  return {
    searchResults: items,
    loadingState: hasList ? LoadingState.FETCHED_AND_AVAILABLE : LoadingState.FETCHED_BUT_EMPTY,
    hasNoMoreSearchResults: !hasMore,
  };
}

/** Asks for the next page, unless one is being loaded: a list may report its end more than once. */
export const nextPage = <State extends SearchResultState<unknown>>(state: State): State =>
  state.canLoadMore
    ? state
    : asksAnew({ ...state, skipCount: state.skipCount + SEARCH_PAGE_SIZE, canLoadMore: true });

/** Deselects all options on screen. Requests keep their old filter until the change is applied. */
export function withFilterReset<State extends SearchResultState<unknown>>(
  state: State,
  categories: FilterCategory[],
): State {
  const next = {
    ...state,
    filterCategories: categories.map((category) => ({
      ...category,
      options: category.options.map((option) => ({ ...option, isSelected: false })),
    })),
    filterCount: 0,
    skipCount: 0,
  };
  return state.skipCount === 0 ? next : asksAnew(next);
}

export function withFilter<State extends SearchResultState<unknown>>(
  state: State,
  categories: FilterCategory[],
): State {
  const selectedFacets = getSelectedFacetsFromFilters(categories);
  return asksAnew({
    ...state,
    selectedFacets,
    filterCount: selectedFacets.length,
    filterCategories: categories,
    skipCount: 0,
    canLoadMore: false,
    loadingState: LoadingState.FETCHING,
  });
}
