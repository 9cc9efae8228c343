import type { SuggestionSection } from './requests';
import type { NewSearchParam } from './SearchContext';

export const SearchActions = {
  SEARCH: 'search',
  UPDATE_INITIAL_SEARCH_INPUTS: 'updateInitialSearchInputs',
  REMOVE_SEARCH_INPUT: 'removeSearchInput',
  UPDATE_SEARCH_TEXT: 'updateSearchText',
  CLEAR_SEARCH: 'clearSearch',
  ON_CHANGE_TEXT: 'onChangeText',
  /** Searches without adding the text to the recent searches. */
  TRIGGER_AUTO_SEARCH: 'triggerAutoSearch',
  TRIGGER_AUDIO_SEARCH: 'triggerAudioSearch',
  ON_FOCUS_SEARCH_INPUT: 'onFocusSearchInput',
  CLEAR_AUDIO_SEARCH: 'clearAudioSearch',
  UPDATE_SUGGESTION: 'updateSuggestions',
  UPDATE_AUTO_COMPLETE: 'updateAutoComplete',
  GETTING_SUGGESTIONS: 'gettingSuggestions',
  PERFORMING_SEARCH: 'performingSearch',
} as const;

/** What the search screen currently shows. */
export const SearchLoadingState = {
  SEARCHED: 1,
  EMPTY: 2,
  RECENT: 3,
  WAITING_FOR_SEARCH: 4,
  AUDIO_SEARCH: 5,
  GETTING_SUGGESTIONS: 6,
  PERFORMING_SEARCH: 7,
} as const;
export type SearchLoadingState = (typeof SearchLoadingState)[keyof typeof SearchLoadingState];

export interface SearchState {
  searchText: string;
  loadingState: SearchLoadingState;
  /** The recent searches that match the typed text, newest first. The next field has all of them. */
  storedRecentSearchInputs: string[];
  allStoredRecentSearchInputs: string[];
  /** The text in the search box, which may not have been searched for yet. */
  currentTextValue: string;
  autoCompleteData: string[];
  suggestions: SuggestionSection[];
  /** The filters that the search was opened with; removed when the learner searches for something else. */
  newSearchParam: NewSearchParam | null;
}

type Types = typeof SearchActions;

export type SearchAction =
  | {
      type: Types[
        | 'SEARCH'
        | 'REMOVE_SEARCH_INPUT'
        | 'UPDATE_SEARCH_TEXT'
        | 'ON_CHANGE_TEXT'
        | 'TRIGGER_AUTO_SEARCH'];
      payload: string;
    }
  | { type: Types['UPDATE_INITIAL_SEARCH_INPUTS']; payload: { searchInputs: string[] } }
  | { type: Types['UPDATE_SUGGESTION']; payload: SuggestionSection[] }
  | { type: Types['UPDATE_AUTO_COMPLETE']; payload: string[] }
  | {
      type: Types[
        | 'CLEAR_SEARCH'
        | 'TRIGGER_AUDIO_SEARCH'
        | 'ON_FOCUS_SEARCH_INPUT'
        | 'CLEAR_AUDIO_SEARCH'
        | 'GETTING_SUGGESTIONS'
        | 'PERFORMING_SEARCH'];
    };

export const MAX_RECENT_SEARCHES = 10;

const plain = (text: string) => text.trim().toLowerCase();

const withRecent = (inputs: string[]) => ({
  storedRecentSearchInputs: inputs,
  allStoredRecentSearchInputs: inputs,
});

function withTyped<State extends SearchState>(state: State, typed: string): State {
  const { allStoredRecentSearchInputs: all, loadingState } = state;
  const matches = all.filter((input) => plain(input).includes(plain(typed)));
  return {
    ...state,
    storedRecentSearchInputs: matches.length > 0 ? matches : all,
    currentTextValue: typed,
    loadingState:
      loadingState === SearchLoadingState.RECENT ? SearchLoadingState.WAITING_FOR_SEARCH : loadingState,
  };
}

/** The state of a search screen, from typing to results. Fields that a screen adds stay unchanged. */
export function searchReducer<State extends SearchState>(state: State, action: SearchAction): State {
  const { SEARCHED, RECENT, WAITING_FOR_SEARCH, AUDIO_SEARCH } = SearchLoadingState;
  switch (action.type) {
    case SearchActions.SEARCH: {
      const { payload: searchText } = action;
      const others = state.allStoredRecentSearchInputs.filter((input) => plain(input) !== plain(searchText));
      const inputs = [searchText, ...others].slice(0, MAX_RECENT_SEARCHES);
      return { ...state, ...withRecent(inputs), searchText, loadingState: SEARCHED, newSearchParam: null };
    }
    case SearchActions.UPDATE_INITIAL_SEARCH_INPUTS:
      return { ...state, ...withRecent(action.payload.searchInputs) };
    case SearchActions.REMOVE_SEARCH_INPUT: {
      const inputs = state.allStoredRecentSearchInputs.filter((input) => input !== action.payload);
      const loadingState = inputs.length === 0 ? WAITING_FOR_SEARCH : state.loadingState;
      return { ...state, ...withRecent(inputs), loadingState };
    }
    case SearchActions.UPDATE_SEARCH_TEXT:
      return { ...state, searchText: action.payload };
    case SearchActions.CLEAR_SEARCH:
      return { ...state, searchText: '', currentTextValue: '', loadingState: WAITING_FOR_SEARCH };
    case SearchActions.ON_CHANGE_TEXT:
      return withTyped(state, action.payload);
    case SearchActions.TRIGGER_AUTO_SEARCH:
      return { ...state, searchText: action.payload, loadingState: SEARCHED };
    case SearchActions.TRIGGER_AUDIO_SEARCH:
      return { ...state, loadingState: AUDIO_SEARCH };
    case SearchActions.ON_FOCUS_SEARCH_INPUT:
      return { ...state, loadingState: RECENT };
    case SearchActions.CLEAR_AUDIO_SEARCH:
      return { ...state, loadingState: WAITING_FOR_SEARCH };
    case SearchActions.UPDATE_AUTO_COMPLETE:
      return { ...state, autoCompleteData: action.payload };
    case SearchActions.UPDATE_SUGGESTION:
      return { ...state, suggestions: action.payload };
    case SearchActions.GETTING_SUGGESTIONS:
      return { ...state, loadingState: SearchLoadingState.GETTING_SUGGESTIONS };
    case SearchActions.PERFORMING_SEARCH:
      return { ...state, loadingState: SearchLoadingState.PERFORMING_SEARCH };
    default:
      return state;
  }
}
