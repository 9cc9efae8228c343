import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { moduleNlpSearchResultReducer } from '../../ui/filters/moduleNlpSearchResultReducer';
import { LoadingState } from '../../ui/lists/LoadingState';
import { emptySearch, usePagedSearch } from './usePagedSearch';

const TOTAL = 30;
const ask = vi.fn();

const reply = (name: string, skipCount = 0) => ({
  results: Array.from({ length: Math.min(14, TOTAL - skipCount) }, (_, index) => ({
    moduleId: skipCount + index,
    name,
  })),
  totalRecordsCount: TOTAL,
  facets: [{ fieldName: 'LANGUAGES', options: [{ label: 'French', value: 'fr', count: 3 }] }],
});

const show = () =>
  renderHook(
    ({ subject }) =>
      usePagedSearch({
        reducer: moduleNlpSearchResultReducer,
        createState: () => ({ ...emptySearch, sortBy: 'relevance' }),
        subject,
        replyAction: 'nlpSearch',
        ask: ({ skipCount, selectedFacets }) => ask(subject, skipCount, selectedFacets.length),
      }),
    { initialProps: { subject: 'sea' } },
  );
type Search = ReturnType<typeof show>['result'];
const shown = ({ current: { state, loadingState } }: Search) => [
  loadingState,
  state.searchResults.length,
  state.searchResults[0]?.name,
];
const { FETCHED_AND_AVAILABLE, OFFLINE_NOT_AVAILABLE, FETCHING } = LoadingState;

beforeEach(() => ask.mockReset().mockImplementation(async (subject, skipCount) => reply(subject, skipCount)));

it('starts again when the subject changes, keeps the filter and ignores a late reply', async () => {
  const { result, rerender } = show();
  await waitFor(() => expect(shown(result)).toEqual([FETCHED_AND_AVAILABLE, 14, 'sea']));
  const [category] = result.current.state.filterCategories;
  const options = category.options.map((option) => ({ ...option, isSelected: true }));
  act(() => result.current.applyFilter([{ ...category, options }]));
  await waitFor(() => expect(ask).toHaveBeenLastCalledWith('sea', 0, 1));
  expect(result.current.state.initialFiltersCategories).toEqual([category]);

  let answerLate = (_: unknown) => {};
  ask.mockImplementationOnce(() => new Promise((resolve) => (answerLate = resolve)));
  await act(async () => result.current.loadNextPage());
  rerender({ subject: 'wind' });
  await waitFor(() => expect(shown(result)).toEqual([FETCHED_AND_AVAILABLE, 14, 'wind']));
  await act(async () => answerLate(reply('late', 14)));
  expect(shown(result)).toEqual([FETCHED_AND_AVAILABLE, 14, 'wind']);
  expect(result.current.state.initialFiltersCategories).toEqual([]);
  expect(ask.mock.calls.slice(2)).toEqual([
    ['sea', 14, 1],
    ['wind', 0, 1],
  ]);
});

it('offers a retry for a failed page, and keeps the rows before it', async () => {
  ask.mockRejectedValueOnce({ status: 500 });
  const { result } = show();
  expect(shown(result)[0]).toBe(FETCHING);
  await waitFor(() => expect(shown(result)[0]).toBe(OFFLINE_NOT_AVAILABLE));
  await act(async () => result.current.retry());
  expect(shown(result)).toEqual([FETCHED_AND_AVAILABLE, 14, 'sea']);

  ask.mockRejectedValueOnce({ status: 500 });
  await act(async () => result.current.loadNextPage());
  expect(result.current.hasNextPageFailed).toBe(true);
  await act(async () => result.current.loadNextPage());
  expect(shown(result)).toEqual([FETCHED_AND_AVAILABLE, 14, 'sea']);
  await act(async () => result.current.retry());
  expect(shown(result)[1]).toBe(28);
});

it('loads each page once, and shows no row twice after a refresh', async () => {
  const { result } = show();
  await waitFor(() => expect(shown(result)[1]).toBe(14));
  await act(async () => {
    result.current.loadNextPage();
    result.current.loadNextPage();
  });
  expect(shown(result)[1]).toBe(28);
  await act(async () => result.current.restart());
  expect(shown(result)[1]).toBe(14);
});
