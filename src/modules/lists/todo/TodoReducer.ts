import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';
import type { TodoCounts } from './todoCounts';
import { getFilterCategories, getSelection, type TodoFilterValue } from './todoFilters';
import { getSortLabel } from './todoSort';

/** The state that the tabs of the to-do list share. */
export interface TodoState extends TodoCounts {
  sortBy: string;
  sortByLabel: string;
  /** "asc", "desc" or undefined. */
  orderBy: string | undefined;
  filterCategories: FilterCategory[];
  selectedFilterSections: Record<string, string>;
  selectedFiltersCount: number;
  /** Grows each time filters are applied, even if they haven't changed. */
  filterRound: number;
  searchText: string;
}

export type TodoAction =
  | { type: 'SET_MODULE_TYPE_COUNT'; counts: TodoCounts }
  | { type: 'SET_FILTERS_APPLICABLE'; filtersApplicable: TodoFilterValue[] }
  | { type: 'CHANGE_SORT'; sortBy: string; orderBy: string | undefined }
  | { type: 'CHANGE_FILTER'; filterCategories: FilterCategory[] }
  | { type: 'CHANGE_SEARCH_TEXT'; searchText: string };

export function getInitialTodoState(): TodoState {
  const { getDefaultMyTodoSortBy: sortBy, getDefaultMyTodoSortOrder: orderBy } = ApplicationSettingsHelper;
  return {
    sortBy,
    sortByLabel: getSortLabel(sortBy),
    orderBy,
    filterCategories: [],
    selectedFilterSections: {},
    selectedFiltersCount: 0,
    filterRound: 0,
    searchText: '',
  };
}

export function TodoReducer(state: TodoState, action: TodoAction): TodoState {
  switch (action.type) {
    case 'SET_MODULE_TYPE_COUNT':
      return { ...state, ...action.counts };
    case 'SET_FILTERS_APPLICABLE':
      // Only the first reply sets the filters: later ones would reset what the learner has chosen.
      if (state.filterCategories.length > 0) return state;
      return { ...state, filterCategories: getFilterCategories(action.filtersApplicable) };
    case 'CHANGE_SORT': {
      const { sortBy, orderBy } = action;
      return { ...state, sortBy, orderBy, sortByLabel: getSortLabel(sortBy) };
    }
    case 'CHANGE_FILTER': {
      const { filterCategories } = action;
      return {
        ...state,
        ...getSelection(filterCategories),
        filterCategories,
        filterRound: state.filterRound + 1,
      };
    }
    case 'CHANGE_SEARCH_TEXT':
      return { ...state, searchText: action.searchText };
  }
}
