import { act, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { LoadingState } from './LoadingState';
import { queryClient } from './queryClient';
import { type PagedListOptions, type PageRequest, usePagedList } from './usePagedList';

afterEach(() => queryClient.clear());

const numbers = (from: number, count: number) => Array.from({ length: count }, (_, index) => from + index);

const show = (options: Partial<PagedListOptions<number>> & Pick<PagedListOptions<number>, 'loadPage'>) =>
  renderHook((changed: Partial<PagedListOptions<number>>) =>
    usePagedList({ key: ['list'], pageSize: 3, ...options, ...changed }),
  );

const loaded = (result: { current: { loadingState: LoadingState } }) =>
  waitFor(() => expect(result.current.loadingState).toBe(LoadingState.FETCHED_AND_AVAILABLE));

it('loads page after page until a short one, asking for each once', async () => {
  const loadPage = vi.fn(async ({ page, offset }: PageRequest) => numbers(offset, page === 3 ? 1 : 3));
  const { result } = show({ loadPage });
  await loaded(result);
  for (const count of [6, 7]) {
    act(() => {
      result.current.loadNextPage();
      result.current.loadNextPage();
    });
    await waitFor(() => expect(result.current.items).toEqual(numbers(0, count)));
  }
  expect(result.current.hasMore).toBe(false);
  act(() => result.current.loadNextPage());
  expect(loadPage.mock.calls.map(([{ page }]) => page)).toEqual([1, 2, 3]);
});

it('keeps the rows when a page fails, and asks for it again only on retry', async () => {
  let isDown = true;
  const loadPage = vi.fn(async ({ page, offset }: PageRequest) => {
    if (page === 2 && isDown) throw new Error('down');
    return numbers(offset, 3);
  });
  const { result } = show({ loadPage });
  await loaded(result);
  act(() => result.current.loadNextPage());
  await waitFor(() => expect(result.current.hasNextPageFailed).toBe(true));
  act(() => result.current.loadNextPage());
  expect(loadPage).toHaveBeenCalledTimes(2);
  expect(result.current).toMatchObject({
    items: [0, 1, 2],
    loadingState: LoadingState.FETCHED_AND_AVAILABLE,
  });
  isDown = false;
  act(() => result.current.retryNextPage());
  await waitFor(() => expect(result.current.items).toEqual(numbers(0, 6)));
  expect(result.current.hasNextPageFailed).toBe(false);
});

it('a refresh loads only the first page, after which more pages may follow again', async () => {
  let rows = numbers(0, 5);
  const loadPage = vi.fn(async ({ offset }: PageRequest) => rows.slice(offset, offset + 3));
  const { result } = show({ loadPage });
  await loaded(result);
  act(() => result.current.loadNextPage());
  await waitFor(() => expect(result.current.hasMore).toBe(false));
  rows = numbers(100, 9);
  await act(() => result.current.refresh());
  await waitFor(() => expect(result.current.items).toEqual([100, 101, 102]));
  expect(result.current.hasMore).toBe(true);
  expect(loadPage).toHaveBeenCalledTimes(3);
});

it('a refresh in place leaves as many rows as there were, for those who read further down', async () => {
  let rows = numbers(0, 30);
  const { result } = show({ loadPage: async ({ offset }) => rows.slice(offset, offset + 3) });
  await loaded(result);
  for (const count of [6, 9, 12, 15, 18]) {
    act(() => result.current.loadNextPage());
    await waitFor(() => expect(result.current.items).toHaveLength(count));
  }
  rows = numbers(100, 30);
  await act(() => result.current.refreshInPlace());
  await waitFor(() => expect(result.current.items).toEqual(numbers(100, 18)));
});

it('asks for the later pages only once when several events call for a refresh in place', async () => {
  let answer = () => {};
  let reply = Promise.resolve();
  const loadPage = vi.fn(async ({ offset }: PageRequest) => {
    await reply;
    return numbers(offset, 3);
  });
  const { result } = show({ loadPage });
  await loaded(result);
  act(() => result.current.loadNextPage());
  await waitFor(() => expect(result.current.items).toHaveLength(6));
  loadPage.mockClear();
  reply = new Promise((resolve) => {
    answer = resolve;
  });
  for (const count of [1, 2, 3]) {
    act(() => void result.current.refreshInPlace());
    await waitFor(() => expect(loadPage).toHaveBeenCalledTimes(count));
  }
  answer();
  await waitFor(() => expect(result.current.isRefreshing).toBe(false));
  expect(loadPage.mock.calls.map(([{ page }]) => page)).toEqual([1, 1, 1, 2]);
});

it.each([
  ['has worked', true],
  ['has failed', false],
])('who reaches the end during a refresh gets the next page once it %s', async (_, works) => {
  const { promise, resolve, reject } = Promise.withResolvers<void>();
  let isRefresh = false;
  const loadPage = vi.fn(async ({ page, offset }: PageRequest) => {
    if (page === 1 && isRefresh) await promise;
    return numbers(offset, 3);
  });
  const { result } = show({ loadPage });
  await loaded(result);
  isRefresh = true;
  act(() => void result.current.refreshInPlace());
  await waitFor(() => expect(result.current.isRefreshing).toBe(true));
  act(() => result.current.loadNextPage());
  expect(result.current.isLoadingNextPage).toBe(true);
  await act(async () => (works ? resolve() : reject(new Error('down'))));
  await waitFor(() => expect(result.current.items).toEqual(numbers(0, 6)));
  expect(result.current.isLoadingNextPage).toBe(false);
  expect(loadPage.mock.calls.map(([{ page }]) => page)).toEqual([1, 1, 2]);
});

it.each([
  ['fails', () => Promise.reject(new Error('down'))],
  ['is refused', () => Promise.reject({ status: 400 })],
  [
    'is cancelled',
    (cancel: () => void) => {
      setTimeout(cancel);
      return new Promise<number[]>(() => {});
    },
  ],
])('a refresh that %s doesn’t end the load of the next page', async (_, answer) => {
  const loadPage = vi.fn(async ({ offset }: PageRequest) => numbers(offset, 3));
  const { result } = show({ loadPage });
  await loaded(result);
  loadPage.mockReturnValueOnce(new Promise(() => {}));
  act(() => result.current.loadNextPage());
  await waitFor(() => expect(loadPage).toHaveBeenCalledTimes(2));
  loadPage.mockImplementationOnce(() => answer(result.current.cancelRefresh));
  await act(() => result.current.refreshInPlace());
  await waitFor(() => expect(result.current.items).toEqual(numbers(0, 6)));
  expect(loadPage.mock.calls.map(([{ page }]) => page)).toEqual([1, 2, 1, 2]);
});

it.each<[string, (list: ReturnType<typeof usePagedList<number>>) => unknown]>([
  ['a newer one', (list) => list.refresh()],
  ['a change of the rows', (list) => list.setItems((items) => items)],
])('a refresh that %s has cancelled isn’t done if the new request fails', async (_, cancel) => {
  const loadPage = vi.fn(async ({ offset }: PageRequest) => numbers(offset, 3));
  const { result } = show({ loadPage });
  await loaded(result);
  loadPage.mockReturnValueOnce(new Promise(() => {}));
  const refresh = result.current.refreshInPlace();
  await waitFor(() => expect(loadPage).toHaveBeenCalledTimes(2));
  loadPage.mockRejectedValueOnce(new Error('down'));
  await act(async () => cancel(result.current));
  expect(await refresh).toBe(false);
});

it('neither a refresh nor the page that it interrupts gets lost if the screen redraws in between', async () => {
  let rows = numbers(0, 9);
  const loadPage = vi.fn(async ({ offset }: PageRequest) => rows.slice(offset, offset + 3));
  const { result, rerender } = show({ loadPage });
  await loaded(result);
  loadPage.mockReturnValueOnce(new Promise(() => {}));
  act(() => result.current.loadNextPage());
  await waitFor(() => expect(loadPage).toHaveBeenCalledTimes(2));
  rows = numbers(100, 9);
  act(() => void result.current.refreshInPlace());
  rerender({});
  await waitFor(() => expect(result.current.items).toEqual(numbers(100, 6)));
});

it('after a failed page and a failed refresh, the page is asked for once more, not forever', async () => {
  let isDown = true;
  const loadPage = vi.fn(async ({ offset }: PageRequest) => {
    if (isDown && loadPage.mock.calls.length > 1) throw new Error('down');
    return numbers(offset, 3);
  });
  const { result } = show({ loadPage });
  await loaded(result);
  act(() => result.current.loadNextPage());
  await waitFor(() => expect(result.current.hasNextPageFailed).toBe(true));
  await act(() => result.current.refreshInPlace());
  await waitFor(() => expect(result.current.hasNextPageFailed).toBe(true));
  expect(loadPage.mock.calls.map(([{ page }]) => page)).toEqual([1, 2, 1, 2]);
  isDown = false;
  act(() => result.current.retryNextPage());
  await waitFor(() => expect(result.current.items).toEqual(numbers(0, 6)));
});

it('drops a late page of the previous filter', async () => {
  const late: ((rows: number[]) => void)[] = [];
  const former = (request: PageRequest) =>
    request.page === 1 ? Promise.resolve([1, 2, 3]) : new Promise<number[]>((resolve) => late.push(resolve));
  const { result, rerender } = show({ loadPage: former });
  await loaded(result);
  act(() => result.current.loadNextPage());
  await waitFor(() => expect(late).toHaveLength(1));
  rerender({ key: ['list', 'filtered'], loadPage: async () => [7] });
  await waitFor(() => expect(result.current.items).toEqual([7]));
  await act(async () => late[0]([4, 5, 6]));
  expect(result.current.items).toEqual([7]);
});

it('after a row was removed, loads the rows that really follow, and shows none twice', async () => {
  const asked: number[] = [];
  const loadPage = async ({ offset }: PageRequest) => {
    asked.push(offset);
    return { items: offset === 0 ? [1, 2, 3] : [3, 4], totalCount: 4 };
  };
  const { result } = show({ loadPage, getId: (item) => item });
  await loaded(result);
  act(() => result.current.setItems((items) => items.filter((item) => item !== 1)));
  await waitFor(() => expect(result.current.items).toEqual([2, 3]));
  act(() => result.current.loadNextPage());
  await waitFor(() => expect(result.current.items).toEqual([2, 3, 4]));
  expect(asked).toEqual([0, 2]);
  expect(result.current).toMatchObject({ totalCount: 4, hasMore: false });
});

it.each<[string, number, 'loadNextPage' | 'refresh', number[]]>([
  ['the next page', 2, 'loadNextPage', [2, 3, 4, 5]],
  ['a refresh', 0, 'refresh', [2, 3, 4]],
])('a row that is removed while %s is loading does not come back', async (_, offset, load, expected) => {
  let rows = numbers(1, 5);
  const late: (() => void)[] = [];
  let isSlow = false;
  const loadPage = vi.fn(async (request: PageRequest) => {
    const page = { items: rows.slice(request.offset, request.offset + 3), totalCount: rows.length };
    if (isSlow) await new Promise<void>((resolve) => late.push(resolve));
    return page;
  });
  const { result } = show({ loadPage, getId: (item) => item });
  await loaded(result);
  isSlow = true;
  act(() => void result.current[load]());
  await waitFor(() => expect(late).toHaveLength(1));
  rows = numbers(2, 4);
  isSlow = false;
  act(() => result.current.setItems((items) => items.filter((item) => item !== 1)));
  await act(async () => late[0]());
  await waitFor(() => expect(result.current.items).toEqual(expected));
  expect(loadPage).toHaveBeenCalledTimes(3);
  expect(loadPage.mock.lastCall![0].offset).toBe(offset);
});

it('a change before the first rows does not stop their load', async () => {
  const { promise, resolve } = Promise.withResolvers<number[]>();
  const loadPage = vi.fn(() => promise);
  const { result } = show({ loadPage });
  act(() => result.current.setItems(() => []));
  await act(async () => resolve([1]));
  await waitFor(() => expect(result.current.items).toEqual([1]));
  expect(loadPage).toHaveBeenCalledOnce();
});

it.each([
  ['rows with an id', (item: number) => item],
  ['rows without one', undefined],
])('stops at a repeated page, whatever the server says: %s', async (_, getId) => {
  const loadPage = vi.fn(async () => ({ items: [1, 2, 3], totalCount: 99, hasMore: true, cursor: 'same' }));
  const { result } = show({ loadPage, getId });
  await loaded(result);
  act(() => result.current.loadNextPage());
  await waitFor(() => expect(result.current.hasMore).toBe(false));
  expect(result.current.items).toEqual([1, 2, 3]);
  await act(() => result.current.refresh());
  await waitFor(() => expect(result.current.hasMore).toBe(true));
});

it('can load more pages when a strip shares them and new rows have come on top', async () => {
  let rows = numbers(0, 9);
  const options = {
    loadPage: async ({ offset }: PageRequest) => rows.slice(offset, offset + 3),
    getId: (item: number) => item,
  };
  const strip = show(options).result;
  await loaded(strip);
  act(() => strip.current.loadNextPage());
  await waitFor(() => expect(strip.current.items).toEqual(numbers(0, 6)));
  rows = [...numbers(100, 3), ...rows];
  const list = show(options).result;
  await waitFor(() => expect(list.current.items).toEqual([...numbers(100, 3), ...numbers(0, 3)]));
  expect(list.current.hasMore).toBe(true);
});

it.each([
  ['null', { items: null, totalCount: null }, LoadingState.FETCHED_BUT_EMPTY],
  ['none at all', { message: 'No' }, LoadingState.OFFLINE_NOT_AVAILABLE],
])('tells an empty list from a failure: %s', async (_, page, state) => {
  const { result } = show({ loadPage: async () => page as any });
  await waitFor(() => expect(result.current.loadingState).toBe(state));
});
