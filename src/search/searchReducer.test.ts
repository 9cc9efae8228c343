import { expect, it } from 'vitest';
import { canSearchArtifacts } from './canSearchArtifacts';
import { type SearchAction, SearchLoadingState, type SearchState, searchReducer } from './searchReducer';

const start = (...inputs: string[]): SearchState => ({
  searchText: '',
  loadingState: SearchLoadingState.RECENT,
  storedRecentSearchInputs: inputs,
  allStoredRecentSearchInputs: inputs,
  currentTextValue: '',
  autoCompleteData: [],
  suggestions: [],
  newSearchParam: { filters: [] },
});
const run = (state: SearchState, ...actions: SearchAction[]) => actions.reduce(searchReducer, state);

it.each([
  ['a text but for capitals and spaces', ['sales basics', 'sales'], ' Sales ', [' Sales ', 'sales basics']],
  ['a part of another text', ['sales basics'], 'sales', ['sales', 'sales basics']],
  ['an eleventh text', [...'abcdefghij'], 'k', [...'kabcdefghi']],
])('adds to the recent searches: %s', (_, inputs, payload, expected) => {
  const searched = run(start(...inputs), { type: 'search', payload });
  expect(searched.allStoredRecentSearchInputs).toEqual(expected);
  expect(searched).toMatchObject({ searchText: payload, newSearchParam: null, loadingState: 1 });
});

it('shows the recent searches that match the typed text, or all if none does', () => {
  const typed = (payload: string) => run(start('Blade', 'Sea'), { type: 'onChangeText', payload });
  expect(typed('BLA').storedRecentSearchInputs).toEqual(['Blade']);
  expect(typed('xyz').storedRecentSearchInputs).toEqual(['Blade', 'Sea']);
  expect(typed('x').loadingState).toBe(SearchLoadingState.WAITING_FOR_SEARCH);
  const later = run(
    start('Sea'),
    { type: 'triggerAutoSearch', payload: '' },
    { type: 'onChangeText', payload: 's' },
  );
  expect(later.loadingState).toBe(SearchLoadingState.SEARCHED);
});

it('shows the empty search page once the last recent search is removed', () => {
  const less = run(start('Sales', 'sales'), { type: 'removeSearchInput', payload: 'Sales' });
  expect(less).toMatchObject({
    storedRecentSearchInputs: ['sales'],
    loadingState: SearchLoadingState.RECENT,
  });
  const none = run(less, { type: 'removeSearchInput', payload: 'sales' });
  expect(none).toMatchObject({ allStoredRecentSearchInputs: [], loadingState: 4 });
});

it.each([
  ['skill:sales', false],
  ['my program:x', false],
  ['type:video', false],
  ['', true],
  ['tag:sales', true],
  ['subtype:x', true],
  ['programme', true],
])('"%s" finds content items: %s', (text, isSo) => expect(canSearchArtifacts(text)).toBe(isSo));
