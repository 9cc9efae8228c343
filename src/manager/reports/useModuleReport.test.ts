import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, test } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { useModuleReport } from './useModuleReport';

const server = fakeServer({ analyticsDotNet5MicroServiceAPIUrl: 'https://analytics.test/' });

beforeEach(() => signInWith({}));

const page = (first: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({
    moduleId: first + index,
    moduleName: `Module ${first + index}`,
    moduleType: 1,
    skillName: index % 2 ? 'Knots' : 'Sailing',
    completionLevel: 50,
  }));

test('a filter only hides rows: the next page neither repeats nor skips any', async () => {
  server.answer('offset=0', { items: page(0, 25) });
  server.answer('offset=25', { items: page(25, 4) });
  const period = { fromTimePeriod: '2026-01-01T00:00:00.000Z', toTimePeriod: '' };
  const { result } = renderHook(() => useModuleReport({ userId: 7, isOwn: false, period }));
  await waitFor(() => expect(result.current.rows).toHaveLength(25));
  const choose = (label: string) =>
    result.current.categories.map((category) => ({
      ...category,
      options: category.options.map((option) => ({ ...option, isSelected: option.label === label })),
    }));
  act(() => result.current.setChosen(choose('Knots')));
  expect(result.current.rows).toHaveLength(12);

  act(() => result.current.list.loadNextPage());
  await waitFor(() => expect(result.current.rows).toHaveLength(14));
  expect(result.current.filterCount).toBe(1);
  expect(server.sent.map(({ path }) => new URLSearchParams(path.split('?')[1]).get('offset'))).toEqual([
    '0',
    '25',
  ]);
  expect(server.sent[1].path).toContain('fromTimePeriod=2026-01-01T00%3A00%3A00.000Z&orderBy=');
});

test('the rows of a further page are added below, whatever order was chosen before', async () => {
  const named = (first: number, levels: number[]) =>
    page(first, levels.length).map((module, index) => ({ ...module, completionLevel: levels[index] }));
  server.answer('offset=0', { items: named(10, [...Array(24).fill(50), 80]) });
  server.answer('offset=25', { items: named(50, [10, 100]) });
  const { result } = renderHook(() => useModuleReport({ userId: 8, isOwn: false }));
  const ids = () => result.current.rows.map(({ moduleId }) => moduleId);
  await waitFor(() => expect(ids().slice(0, 2)).toEqual([34, 10]));
  act(() => result.current.setSort({ by: 'moduleName', order: 'desc' }));
  expect(ids()[0]).toBe(34);
  const above = ids();
  act(() => result.current.list.loadNextPage());
  await waitFor(() => expect(ids()).toEqual([...above, 51, 50]));
  act(() => result.current.setSort({ by: 'moduleName', order: 'desc' }));
  expect(ids().slice(0, 2)).toEqual([51, 50]);
});

test('the learner’s own modules come all at once, so a full page has no next one', async () => {
  server.answer('getModuleAnalyticsForLearnerLanding/7', page(0, 25));
  const { result } = renderHook(() => useModuleReport({ userId: 7, isOwn: true }));
  await waitFor(() => expect(result.current.rows).toHaveLength(25));
  act(() => result.current.list.loadNextPage());
  expect(result.current.list.hasMore).toBe(false);
  expect(server.lines()).toEqual(['GET api/analytics/getModuleAnalyticsForLearnerLanding/7']);
});
