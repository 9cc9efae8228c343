import { act, render } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppTwoLevelFilters } from '../../ui/filters/AppTwoLevelFilters';
import { getSelectedFacetsFromFilters } from '../../ui/filters/searchFacets';
import { AppContextAwareTwoLevelFiltering } from './AppContextAwareTwoLevelFiltering';

vi.mock('../../ui/filters/AppTwoLevelFilters', () => ({ AppTwoLevelFilters: vi.fn(() => null) }));

const server = fakeServer();
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const categories = (...selected: string[]) => [
  {
    key: 'type',
    fieldName: 'Type',
    options: ['a', 'b'].map((value) => ({ value, label: value, isSelected: selected.includes(value) })),
  },
];
const onTriggerOfDebounce = vi.fn();
const applied = categories();

/** The props that the panel was last rendered with. */
const panel = () => vi.mocked(AppTwoLevelFilters).mock.lastCall![0];
const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const tick = (...selected: string[]) =>
  act(() => panel().onToggleCheckBox!({} as any, categories(...selected)));

const draw = (initial: typeof applied, current = applied) => (
  <AppContextAwareTwoLevelFiltering
    filterRef={createRef<ModalBoxHandle>()}
    filterCategories={current}
    initialFiltersCategories={initial}
    filterCount={0}
    onApply={() => {}}
    onCancel={() => {}}
    getSearchParamsAndUpdatedFacets={(edited) => ({
      searchParams: {},
      updatedFacets: getSelectedFacetsFromFilters(edited),
    })}
    onTriggerOfDebounce={onTriggerOfDebounce}
  />
);
const show = (initial = applied) => render(draw(initial));

beforeEach(() => {
  onTriggerOfDebounce.mockReset().mockImplementation(async (_, selectedFacets) => ({
    selectedFacets,
    contextAwareCategories: categories('b'),
  }));
});

it('loads new counts half a second after the last tick or scroll', async () => {
  show();
  tick('a');
  await wait(400);
  tick('b');
  await wait(400);
  act(() => panel().onScrollOfCategoryValuesList!({} as any, categories('b')));
  await wait(499);
  expect(onTriggerOfDebounce).not.toHaveBeenCalled();
  await wait(1);
  expect(onTriggerOfDebounce.mock.calls.map(([, facets]) => facets[0].options[0].value)).toEqual(['b']);
  expect(panel()).toMatchObject({ filterCount: 1, canShowLoadingMask: false, categories: categories('b') });
  // Scrolling loads nothing if no option was ticked since the last load.
  act(() => panel().onScrollOfCategoryValuesList!({} as any, categories('b')));
  await wait(1000);
  expect(onTriggerOfDebounce).toHaveBeenCalledTimes(1);
});

it.each([
  ['cancelled', () => panel().onCancel!()],
  ['reset', () => panel().onReset!([])],
  ['another tick', () => panel().onToggleCheckBox!({} as any, categories('a', 'b'))],
])('ignores late counts after: %s', async (_, leave) => {
  show();
  let answer = (_: unknown) => {};
  onTriggerOfDebounce.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)));
  tick('a');
  await wait(500);
  expect(panel().canShowLoadingMask).toBe(true);
  act(leave);
  await act(async () => answer({ selectedFacets: [{}], contextAwareCategories: categories('a') }));
  expect(panel()).toMatchObject({ categories: applied, filterCount: 0 });
});

it('keeps what was ticked when the next page of results arrives, until it is cancelled', async () => {
  const { rerender } = show();
  tick('b');
  await wait(500);
  const ofNextPage = categories();
  rerender(draw(applied, ofNextPage));
  expect(panel()).toMatchObject({ categories: categories('b'), filterCount: 1 });
  act(() => panel().onCancel!());
  expect(panel().categories).toBe(ofNextPage);
});

it('asks for the options without a filter if they are not known when it is reset', async () => {
  show([]);
  await act(async () => panel().onReset!(categories()));
  expect(onTriggerOfDebounce.mock.calls).toEqual([[{}, []]]);
  expect(panel()).toMatchObject({ categories: categories('b'), filterCount: 0 });
});

it('says that the counts could not be loaded, and keeps the ticked options', async () => {
  show();
  onTriggerOfDebounce.mockRejectedValue({ status: 500 });
  tick('a');
  await wait(500);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(panel()).toMatchObject({ categories: applied, canShowLoadingMask: false });
});
