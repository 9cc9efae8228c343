import { LearnerModule, type LearnerModuleRecord } from '../../models/module/LearnerModule';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { countSelected, deselectAll } from '../../ui/filters/filterSelection';
import { LoadingState } from '../../ui/lists/LoadingState';
import { filterPlainly, plainFilterCategories } from './plainFilters';

export const SafeSearchActions = {
  SAFE_SEARCH: 'safeSearch',
  APPLY_FILTER: 'applyFilter',
  RESET_FILTER: 'resetFilter',
} as const;

export interface SafeSearchState {
  /** The modules that pass the filter. */
  searchResults: LearnerModule[];
  allSearchResults: LearnerModule[];
  filterCategories: FilterCategory[];
  loadingState: LoadingState;
  /** The number of selected options. */
  filterCount: number;
}

type Action =
  | { type: typeof SafeSearchActions.SAFE_SEARCH; payload: LearnerModuleRecord[] }
  | { type: typeof SafeSearchActions.APPLY_FILTER; payload: FilterCategory[] }
  | { type: typeof SafeSearchActions.RESET_FILTER; payload: { categories: FilterCategory[] } };

export const emptySafeSearch: SafeSearchState = {
  searchResults: [],
  allSearchResults: [],
  filterCategories: [],
  loadingState: LoadingState.FETCHING,
  filterCount: 0,
};

const withFilter = (state: SafeSearchState, filterCategories: FilterCategory[]): SafeSearchState => ({
  ...state,
  filterCategories,
  filterCount: countSelected(filterCategories),
  searchResults: filterPlainly(state.allSearchResults, filterCategories),
});

/** The state of a search whose results come all at once and are filtered on the device. */
export function moduleSafeSearchReducer(state: SafeSearchState, action: Action): SafeSearchState {
  switch (action.type) {
    case SafeSearchActions.SAFE_SEARCH: {
      const modules = action.payload.map((record) => new LearnerModule(record));
      const { FETCHED_AND_AVAILABLE, FETCHED_BUT_EMPTY } = LoadingState;
      return {
        searchResults: modules,
        allSearchResults: modules,
        filterCategories: plainFilterCategories(modules),
        loadingState: modules.length > 0 ? FETCHED_AND_AVAILABLE : FETCHED_BUT_EMPTY,
        filterCount: 0,
      };
    }
    case SafeSearchActions.APPLY_FILTER:
      return withFilter(state, action.payload);
    case SafeSearchActions.RESET_FILTER:
      return withFilter(state, deselectAll(action.payload.categories));
    default:
      return state;
  }
}
