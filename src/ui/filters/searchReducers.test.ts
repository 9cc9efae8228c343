import { describe, expect, it } from 'vitest';
import { LoadingState } from '../lists/LoadingState';
import { artifactSearchResultReducer } from './artifactSearchResultReducer';
import { moduleNlpSearchResultReducer } from './moduleNlpSearchResultReducer';
import type { SearchFacet } from './searchFacets';

const start: any = {
  loadingState: LoadingState.FETCHING,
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

const records = (count: number, from = 0) =>
  Array.from({ length: count }, (_, index) => ({ moduleId: from + index }));

const facet = (fieldName: string, ...values: string[]): SearchFacet => ({
  fieldName,
  options: values.map((value, count) => ({ label: value, value, count })),
});

const run = (reducer: (state: any, action: any) => any, ...actions: any[]) => actions.reduce(reducer, start);

describe('content items', () => {
  const reply = (count: number, more: object = {}) => ({
    type: 'artifactSearch',
    payload: {
      response: { results: records(count), count, filterFacets: [facet('type', 'a', 'b')] },
      ...more,
    },
  });
  const reduce = artifactSearchResultReducer;

  it('keeps the selection when the next reply brings other counts', () => {
    const first = run(reduce, reply(14, { canUpdateInitialFilters: true }));
    expect(first.filterCategories[0].options.map(({ label }: any) => label)).toEqual(['a', 'b (1)']);
    const [category] = first.filterCategories;
    const chosen = [
      { ...category, options: category.options.map((option: any) => ({ ...option, isSelected: true })) },
    ];
    const filtered = reduce(first, { type: 'filterApply', payload: chosen });
    expect(filtered).toMatchObject({ filterCount: 1, skipCount: 0, loadingState: LoadingState.FETCHING });
    expect(filtered.selectedFacets[0]).toMatchObject({
      fieldName: 'type',
      options: [{ value: 'a' }, { value: 'b' }],
    });
    const next = reduce(filtered, reply(0) as any);
    expect(next.filterCategories[0].options.every(({ isSelected }: any) => isSelected)).toBe(true);
    expect(next.loadingState).toBe(LoadingState.FETCHED_AND_AVAILABLE);
  });

  it('loads further pages again once a filter follows a short list', () => {
    const short = run(reduce, reply(13));
    expect(short.hasNoMoreSearchResults).toBe(true);
    const filtered = reduce(short, { type: 'filterApply', payload: [] });
    expect(reduce(filtered, reply(14) as any).hasNoMoreSearchResults).toBe(false);
  });

  it('drops a late page of the previous filter', () => {
    const paging = run(reduce, reply(14, { requestNumber: 0 }), { type: 'endReached' });
    const filtered = reduce(paging, { type: 'filterApply', payload: [] });
    const late = reduce(filtered, reply(14, { requestNumber: paging.requestNumber }) as any);
    expect(late).toBe(filtered);
    expect(reduce(late, reply(2, { requestNumber: late.requestNumber }) as any).searchResults).toHaveLength(
      2,
    );
  });

  it('an empty result counts as an empty list only without a filter', () => {
    expect(run(reduce, reply(0)).loadingState).toBe(LoadingState.FETCHED_BUT_EMPTY);
  });
});

describe('modules', () => {
  const reply = (count: number, totalRecordsCount: number, facets: SearchFacet[] = [], from = 0) => ({
    type: 'nlpSearch',
    payload: { response: { results: records(count, from), totalRecordsCount, facets } },
  });
  const reduce = moduleNlpSearchResultReducer;

  it('stops paging once the total is reached, and starts again with another sort', () => {
    const end = { type: 'endReached' };
    const second = run(reduce, reply(14, 20), end, reply(6, 20, [], 14));
    expect(second).toMatchObject({ hasNoMoreSearchResults: false, searchResults: { length: 20 } });
    const third = [end, reply(0, 20)].reduce(reduce as any, second) as any;
    expect(third.hasNoMoreSearchResults).toBe(true);
    const sorted = reduce(third, { type: 'sortBy', payload: 'recency' });
    expect(sorted).toMatchObject({ hasNoMoreSearchResults: false, skipCount: 0, sortBy: 'recency' });
  });

  it.each([
    ['modules', reduce, reply(14, 99)],
    [
      'content items',
      artifactSearchResultReducer,
      { type: 'artifactSearch', payload: { response: { results: records(14), count: 99 } } },
    ],
  ])('stops at a page of %s that brings nothing new', (_, reducer: any, page) => {
    const first = run(reducer, page);
    expect(first.hasNoMoreSearchResults).toBe(false);
    const again = [{ type: 'endReached' }, page].reduce(reducer, first);
    expect(again).toMatchObject({ hasNoMoreSearchResults: true, searchResults: { length: 14 } });
  });

  it('offers facets in a fixed order, and only the first of each name', () => {
    const { filterCategories } = run(
      reduce,
      reply(1, 1, [
        { ...facet('UDF_ASSOCIATIONS', 'x'), titleKey: 'Region' },
        { ...facet('UDF_ASSOCIATIONS', 'y'), titleKey: 'Site' },
        facet('unknown', 'z'),
        facet('LANGUAGES', 'English'),
      ]),
    );
    expect(filterCategories.map(({ fieldName, options }: any) => [fieldName, options[0].label])).toEqual([
      ['Languages', 'English (0)'],
      ['Region', 'x (0)'],
    ]);
  });

  it('marks only the enrolled module, also when told twice', () => {
    const note = { type: 'enrollmentStatus', payload: 1 };
    const enrolled = (state: any) =>
      state.searchResults.map((module: any) => Boolean(module.isEnrolledAlready));
    expect(enrolled(run(reduce, reply(2, 2), note, note))).toEqual([false, true]);
  });
});
