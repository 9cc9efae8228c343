import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { CommonHelper } from '../../ui/CommonHelper';
import { LoadingState } from '../../ui/lists/LoadingState';
import { type LearningContentQuery, useLearningContent } from './useLearningContent';

const server = fakeServer({ SEARCHSERVICEURL: 'https://search.test/' });

const reply = (counts: { module: number; artifact: number }, { from = 0, size = 20 } = {}) => ({
  hits: Array.from({ length: size }, (_, index) => ({ id: from + index, type: 'module', name: 'Module' })),
  total: counts.module + counts.artifact,
  filters: [
    {
      fieldName: 'type',
      options: Object.entries(counts).map(([value, count]) => ({ value, count, label: value })),
    },
    {
      fieldName: 'skill_ids',
      options: [
        { label: 'Knots', value: 'cs-7', count: 9 },
        { label: 'Blades', value: 'cs-8', count: 4 },
      ],
    },
  ],
  searchToken: 'token',
});
const BOTH = { module: 30, artifact: 5 };

async function show(question: Partial<LearningContentQuery> = {}) {
  if (server.rules.length === 0) {
    server.answer('learning-items', ({ body }: any) => reply(BOTH, { from: body.skip }));
  }
  const { result } = renderHook(() => useLearningContent({ isPresetFixed: true, ...question }));
  await waitFor(() => expect(result.current.loadingState).not.toBe(LoadingState.FETCHING));
  await act(async () => {});
  return result;
}
/** The filters of each request, as facet and values. */
const filtersSent = () =>
  server.sent.map(({ body }) =>
    body.filters.map(({ fieldName, options }: any) =>
      [fieldName, ...options.map(({ value }: any) => value)].join(),
    ),
  );

it('loads each page once, and starts again at the first one after a refresh', async () => {
  const result = await show({ searchText: 'sea' });
  await act(async () => {
    result.current.loadNextPage();
    result.current.loadNextPage();
  });
  expect(result.current.learningContent).toHaveLength(40);
  await act(async () => result.current.loadNextPage());
  await act(async () => result.current.refresh());
  expect(result.current.learningContent).toHaveLength(20);
  expect(server.sent.map(({ body }) => [body.term, body.skip, body.searchToken])).toEqual([
    ['sea', 0, ''],
    ['sea', 20, 'token'],
    ['sea', 0, 'token'],
  ]);
});

it.each(['has failed', 'is loading'])('a failed refresh leaves a way to a page that %s', async (state) => {
  const result = await show();
  if (state === 'is loading') server.hold('learning-items');
  else server.refuse('learning-items');
  await act(async () => result.current.loadNextPage());
  server.refuse('learning-items');
  await act(async () => result.current.refresh());
  expect(result.current.hasNextPageFailed).toBe(true);
  server.answer('learning-items', ({ body }: any) => reply(BOTH, { from: body.skip }));
  await act(async () => result.current.retryNextPage());
  expect(result.current.learningContent).toHaveLength(40);
});

it('shows only the reply to the latest request, and offers a retry after a failure', async () => {
  const result = await show();
  const answerLate = server.hold('learning-items');
  await act(async () => result.current.sort('published_on'));
  server.refuse('learning-items');
  await act(async () => result.current.sort('relevance'));
  await act(async () => answerLate(reply(BOTH)));
  expect(result.current.loadingState).toBe(LoadingState.OFFLINE_NOT_AVAILABLE);
  server.answer('learning-items', reply(BOTH));
  await act(async () => result.current.retry());
  expect(result.current.loadingState).toBe(LoadingState.FETCHED_AND_AVAILABLE);
  expect(server.sent.map(({ body }) => `${body.sortBy} ${body.sortDirection}`)).toEqual([
    'relevance asc',
    'published_on desc',
    'relevance asc',
    'relevance asc',
  ]);
});

it('can be tried again after a reload has overtaken the first load and failed', async () => {
  const { result } = renderHook(() => useLearningContent({ isPresetFixed: true }));
  server.refuse('learning-items');
  await act(async () => result.current.refresh());
  expect(result.current.loadingState).toBe(LoadingState.OFFLINE_NOT_AVAILABLE);
  expect(server.showSnackbar).not.toHaveBeenCalled();
});

it('keeps the results when a reload fails, and says only that they couldn’t be loaded', async () => {
  const result = await show();
  server.refuse('learning-items');
  await act(async () => result.current.refresh());
  expect(result.current.learningContent).toHaveLength(20);
  expect(result.current.loadingState).toBe(LoadingState.FETCHED_AND_AVAILABLE);
  expect(server.showSnackbar.mock.calls).toMatchObject([[{ text: 'Sorry, this couldn’t be loaded.' }]]);
});

it.each([
  ['both kinds', BOTH, ['type,artifact'], ['type'], ['type,module'], []],
  // The server only counts the types that were searched for.
  ['modules alone', { module: 30, artifact: 0 }, ['type'], ['type,module'], []],
])('switches each type off and on again: %s', async (_, counts, ...expected) => {
  server.answer('learning-items', reply(counts));
  const result = await show();
  for (const id of ['moduleSelected', 'artifactSelected', 'moduleSelected', 'artifactSelected'] as const) {
    await act(async () => result.current.pressType(id));
  }
  expect(filtersSent().slice(1)).toEqual(expected);
});

it('keeps the preset filters while they are fixed, also after a reset', async () => {
  const newSearchParam = {
    filters: CommonHelper.createFilterParameter('skill_ids', 'cs-7'),
    searchParam: '',
  };
  const result = await show({ newSearchParam, searchText: 'not sent' });
  expect(result.current).toMatchObject({ filterCount: 1 });
  await act(async () => result.current.reset(result.current.filterCategories));
  expect(result.current).toMatchObject({ filterCount: 1 });
  const [skills] = result.current.filterCategories;
  expect(skills.options).toMatchObject([{ value: 'cs-7', isSelected: true, isDisabled: true }]);
  expect(filtersSent()).toEqual([
    ['skill_ids,cs-7'],
    ['skill_ids,cs-7', 'skill_ids,cs-7'],
    ['skill_ids,cs-7'],
    ['skill_ids,cs-7', 'skill_ids,cs-7'],
  ]);
  expect(server.sent[0].body.term).toBe('');
});

it('drops the preset filters once the learner selects something else', async () => {
  const filters = CommonHelper.createFilterParameter('skill_ids', 'cs-7');
  const result = await show({ newSearchParam: { filters }, isPresetFixed: false });
  const other = result.current.filterCategories.map((category) => ({
    ...category,
    options: category.options.map((option) => ({ ...option, isSelected: option.value === 'cs-8' })),
  }));
  await act(async () => result.current.applyFilter(other));
  expect(filtersSent().at(-1)).toEqual(['skill_ids,cs-8']);
  const [{ options }] = result.current.filterCategories;
  expect(options.filter(({ isSelected }) => isSelected).map(({ value }) => value)).toEqual(['cs-8']);
});

it('notifies the filter panel when its search has failed', async () => {
  const result = await show();
  server.refuse('facet-items');
  const fail = vi.fn();
  const facetSearch = { fieldName: 'skill_ids', mustInclude: [], searchTerm: 'kn' };
  await act(async () => result.current.searchFacet({ facetSearch }, vi.fn(), fail));
  expect(server.bodyOf('facet-items')).toMatchObject({ facetSearch, size: 50 });
  expect([fail.mock.calls.length, server.showSnackbar.mock.calls.length]).toEqual([1, 1]);
});

it('marks items in which the learner has enrolled or which they have completed meanwhile', async () => {
  const hits = ['module', 'artifact'].map((type) => ({ id: 5, type, name: type }));
  server.answer('learning-items', { ...reply(BOTH), hits });
  const result = await show();
  act(() => result.current.markArtifactCompleted('5'));
  act(() => result.current.markModuleEnrolled(5));
  expect(result.current.learningContent.map(({ userStatus }) => userStatus)).toEqual([0, 2]);
});

it('accepts null for missing values, and numbers sent as text', async () => {
  const hit = { id: 7, type: 'module', name: 'Knots', skills: null, duration: '90', userStatus: null };
  const options = [{ value: 'module', count: '1', label: null }];
  const filters = [
    { fieldName: 'type', options },
    { fieldName: 'skill_ids', options: null },
  ];
  server.answer('learning-items', { hits: [hit], total: '1', filters, searchToken: null });
  const result = await show();
  expect(result.current.learningContent).toEqual([{ ...hit, skills: [], duration: 90 }]);
  expect(result.current.contentCount).toEqual({ moduleCount: 1, artifactCount: 0 });
  server.answer('learning-items', { hits: null, total: null, filters: null });
  await act(async () => result.current.retry());
  expect(result.current.loadingState).toBe(LoadingState.FETCHED_BUT_EMPTY);
});
