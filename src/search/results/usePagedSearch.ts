import { type Dispatch, type Reducer, useEffect, useReducer, useRef } from 'react';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import type { SearchReply, SearchResultState } from '../../ui/filters/searchResultState';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLatestReply } from './useLatestReply';

export const emptySearch = {
  loadingState: LoadingState.FETCHING as LoadingState,
  searchResults: [],
  totalRecordsCount: 0,
  skipCount: 0,
  canLoadMore: false,
  hasNoMoreSearchResults: false,
  filterCategories: [],
  initialFiltersCategories: [],
  selectedFacets: [],
  filterCount: 0,
};

interface PagedSearchOptions<State, Action> {
  reducer: Reducer<State, Action>;
  createState: () => State;
  /** Identifies the search. When it changes, the search restarts at the first page with the same filters. */
  subject: string;
  ask: (state: State) => Promise<any>;
  /** The type of the action that passes a reply to the reducer. */
  replyAction: string;
}

type CommonAction =
  | { type: 'endReached' | 'resetSkipCount' }
  | { type: 'filterApply' | 'filterReset'; payload: FilterCategory[] };

/** A search that loads its results page by page. The given reducer keeps its state. */
export function usePagedSearch<State extends SearchResultState<any>, Action>({
  reducer,
  createState,
  subject,
  ask,
  replyAction,
}: PagedSearchOptions<State, Action>) {
  const [state, dispatch] = useReducer(reducer, undefined, createState);
  const change = dispatch as Dispatch<unknown>;
  const { requestNumber = 0, skipCount, canLoadMore, hasNoMoreSearchResults } = state;

  const restart = () => change({ type: 'resetSkipCount' } satisfies CommonAction);
  const lastSubject = useRef(subject);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the subject changes
  useEffect(() => {
    if (lastSubject.current === subject) return;
    lastSubject.current = subject;
    restart();
  }, [subject]);

  const answer = useLatestReply(
    String(requestNumber),
    () => ask(state),
    (response) => {
      const payload: SearchReply = {
        response,
        requestNumber,
        canUpdateInitialFilters: state.selectedFacets.length === 0,
      };
      change({ type: replyAction, payload });
    },
  );

  const isFirstPage = skipCount === 0;
  const loadingState = () => {
    if (!isFirstPage || !(answer.isAsking || answer.hasFailed)) return state.loadingState;
    return answer.hasFailed ? LoadingState.OFFLINE_NOT_AVAILABLE : LoadingState.FETCHING;
  };

  return {
    state,
    dispatch,
    loadingState: loadingState(),
    /** For the title above the list; 0 while the number is unknown. */
    count: isFirstPage && answer.hasFailed ? 0 : state.totalRecordsCount,
    retry: answer.askAgain,
    restart,
    applyFilter: (payload: FilterCategory[]) =>
      change({ type: 'filterApply', payload } satisfies CommonAction),
    loadNextPage: () => {
      if (!canLoadMore && !hasNoMoreSearchResults) change({ type: 'endReached' } satisfies CommonAction);
    },
    isLoadingNextPage: canLoadMore && answer.isAsking,
    hasNextPageFailed: canLoadMore && answer.hasFailed,
  };
}
