import { readNumber, readRecords } from '../../core/lib/readValues';
import { LearnerModule } from '../../models/module/LearnerModule';
import { LoadingState } from '../lists/LoadingState';
import type { FilterCategory } from './FilterCategory';
import { getFilterOptions } from './NLPSearchFilterTypes';
import {
  asksAnew,
  isOvertaken,
  nextPage,
  type SearchReply,
  type SearchResultState,
  startAgain,
  withFilter,
  withFilterReset,
  withPage,
} from './searchResultState';

export const NlpSearchActions = {
  NLP_SEARCH: 'nlpSearch',
  SORT_BY: 'sortBy',
  END_REACHED: 'endReached',
  FILTER_RESET: 'filterReset',
  FILTER_APPLY: 'filterApply',
  /** The learner has enrolled in a module. */
  UPDATE_ENROLLMENT_STATUS: 'enrollmentStatus',
  SET_LOADING_STATE: 'setLoadingState',
  RESET_SKIP_COUNT: 'resetSkipCount',
} as const;

/** Actions of the skill list in adaptive journeys. Their reducer is in that feature. */
export const ExploreMoreSkillsActions = {
  UPDATE_MORE_SKILLS: 'updateMoreSkills',
  CHANGE_PROGRAM_CATEGORY: 'changeProgramCategory',
  SORT_BY: 'sortBy',
  SUBMIT_SEARCH: 'submitSearch',
  CLEAR_SEARCH: 'clearSearch',
} as const;

export interface ModuleSearchState extends SearchResultState<any> {
  /** One of `SEARCH_SORT_KEYS`. */
  sortBy: string;
}

type Action =
  | { type: typeof NlpSearchActions.NLP_SEARCH; payload: SearchReply }
  | { type: typeof NlpSearchActions.SORT_BY; payload: string }
  | { type: typeof NlpSearchActions.END_REACHED | typeof NlpSearchActions.RESET_SKIP_COUNT }
  | {
      type: typeof NlpSearchActions.FILTER_RESET | typeof NlpSearchActions.FILTER_APPLY;
      payload: FilterCategory[];
    }
  | { type: typeof NlpSearchActions.UPDATE_ENROLLMENT_STATUS; payload: number }
  | { type: typeof NlpSearchActions.SET_LOADING_STATE; payload: LoadingState };

function withReply(state: ModuleSearchState, reply: SearchReply): ModuleSearchState {
  if (isOvertaken(reply, state)) return state;
  const { results, totalRecordsCount: sentCount, facets } = reply.response ?? {};
  const totalRecordsCount = readNumber(sentCount, 0);
  const filterCategories = getFilterOptions(readRecords(facets), state.selectedFacets);
  return {
    ...state,
    ...withPage(state, {
      items: readRecords(results).map((record) => new LearnerModule(record)),
      hasMore: totalRecordsCount > state.skipCount,
    }),
    filterCategories,
    totalRecordsCount,
    canLoadMore: false,
    ...(reply.canUpdateInitialFilters && { initialFiltersCategories: filterCategories }),
  };
}

/** Results, pages, sort and filters of one module search. */
export function moduleNlpSearchResultReducer(state: ModuleSearchState, action: Action): ModuleSearchState {
  switch (action.type) {
    case NlpSearchActions.NLP_SEARCH:
      return withReply(state, action.payload);
    case NlpSearchActions.SET_LOADING_STATE:
      return { ...state, loadingState: action.payload };
    case NlpSearchActions.RESET_SKIP_COUNT:
      return startAgain(state);
    case NlpSearchActions.SORT_BY:
      return asksAnew({
        ...state,
        sortBy: action.payload,
        loadingState: LoadingState.FETCHING,
        hasNoMoreSearchResults: false,
        canLoadMore: false,
        skipCount: 0,
      });
    case NlpSearchActions.END_REACHED:
      return nextPage(state);
    case NlpSearchActions.FILTER_RESET:
      return withFilterReset(state, action.payload);
    case NlpSearchActions.FILTER_APPLY:
      return withFilter(state, action.payload);
    case NlpSearchActions.UPDATE_ENROLLMENT_STATUS:
      // Changes the module objects themselves, because other screens hold the same ones.
      for (const module of state.searchResults) {
        if (module.moduleId !== action.payload) continue;
        Object.assign(module, { enrolledAlready: true, isEnrolledAlready: true });
      }
      return { ...state };
    default:
      return state;
  }
}
