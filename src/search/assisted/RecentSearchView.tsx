import type { Dispatch, RefObject } from 'react';
import type { SearchBarInputHandle } from '../SearchBarInputView';
import { type SearchAction, SearchActions } from '../searchReducer';
import { RecentSearchList } from './RecentSearchList';

interface RecentSearchViewProps {
  searchInputs?: string[];
  dispatch: Dispatch<SearchAction>;
  /** The search box, which then shows the recent search that was pressed. */
  searchViewRef: RefObject<SearchBarInputHandle | null>;
}

/** The recent searches, for a screen that uses `searchReducer`. */
export const RecentSearchView = ({ searchInputs = [], dispatch, searchViewRef }: RecentSearchViewProps) => (
  <RecentSearchList
    inputs={searchInputs}
    onPress={(input) => {
      dispatch({ type: SearchActions.SEARCH, payload: input });
      searchViewRef.current?.updateSearchText(input);
    }}
    onRemove={(input) => dispatch({ type: SearchActions.REMOVE_SEARCH_INPUT, payload: input })}
  />
);
