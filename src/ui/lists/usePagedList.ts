import { CancelledError, type InfiniteData, type QueryKey, useInfiniteQuery } from '@tanstack/react-query';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { readNumeric, withList } from '../../core/lib/readValues';
import { useLatest } from '../useLatest';
import { checkAnswer, loadingStateOf, refreshQuery } from './loads';
import { queryClient } from './queryClient';

export interface PageRequest {
  /** Counted from 1. */
  page: number;
  /** How many rows are there already. */
  offset: number;
  /** The `cursor` that came with the page before. */
  cursor?: any;
  /** Once this has been read, leaving the screen cancels the load. */
  readonly signal: AbortSignal;
}

export interface Page<Item> {
  items: Item[];
  totalCount?: number;
  /** If the server doesn't send this, the number of rows decides. */
  hasMore?: boolean;
  cursor?: any;
}

export interface PagedListOptions<Item> {
  /**
   * Identifies the list by all that it depends on: `['modules', searchText, filters]`. A new key starts again
   * at the first page.
   */
  key: QueryKey;
  loadPage: (request: PageRequest) => Promise<Page<Item> | Item[] | null>;
  /** A page with fewer rows is the last one. Without this number, only an empty page is. */
  pageSize?: number;
  /**
   * Used to drop a row that arrives a second time because the list has moved on between two pages. Without
   * it, only a page that is repeated as a whole is noticed.
   */
  getId?: (item: Item) => string | number;
  /** While false, nothing is loaded, not even by `refresh`. */
  isEnabled?: boolean;
}

type LoadedPage<Item> = Page<Item> & { hasMore: boolean };
interface PageParam<Item> {
  page: number;
  offset: number;
  cursor?: any;
  /**
   * The pages before this one, to find out whether it brings new rows. The cache cannot tell: screens share
   * it, and it may hold an older copy of this very page.
   */
  before: LoadedPage<Item>[];
}
type Pages<Item> = InfiniteData<LoadedPage<Item>, PageParam<Item>>;

/** Whether the server has sent the previous page again instead of the next one. */
export const isSamePage = (page: unknown[], before: unknown[] | undefined) =>
  before !== undefined && JSON.stringify(page) === JSON.stringify(before);

/** How many pages `refreshInPlace` asks for at most, one after the other. */
const PAGES_IN_PLACE = 20;

const countRows = (pages: { items: unknown[] }[]) => pages.reduce((sum, { items }) => sum + items.length, 0);

/** Puts the changed rows back into pages of the former sizes. The last page takes up the difference. */
function replaceRows<Item>({ pages, pageParams }: Pages<Item>, rows: Item[]): Pages<Item> {
  let start = 0;
  const filled = pages.map((page, index) => {
    const end = index === pages.length - 1 ? rows.length : start + page.items.length;
    const items = rows.slice(start, end);
    start = end;
    return { ...page, items };
  });
  return { pages: filled, pageParams };
}

function withoutRepeats<Item>(items: Item[], getId: PagedListOptions<Item>['getId']): Item[] {
  if (!getId) return items;
  const seen = new Set<string | number>();
  return items.filter((item) => {
    const id = getId(item);
    if (seen.has(id)) return false;
    seen.add(id);
    return true;
  });
}

function hasNewRow<Item>(items: Item[], before: Page<Item>[], getId: PagedListOptions<Item>['getId']) {
  if (!getId) return items.length > 0;
  const known = new Set(before.flatMap((page) => page.items.map(getId)));
  return items.some((item) => !known.has(getId(item)));
}

/**
 * A list that loads page by page. A reply to an older key is dropped, a failed page waits for
 * `retryNextPage`, and `refresh` loads the first page again and then replaces the rows. A page without a new
 * row is the last one, whatever the server says: it may know one page only. Where nobody has asked for the
 * refresh, `refreshInPlace` loads the later pages, too, so that readers further down keep their place.
 */
export function usePagedList<Item>(given: PagedListOptions<Item>) {
  const { key, loadPage, pageSize, getId, isEnabled = true } = given;
  const options = {
    queryKey: key,
    queryFn: async (context: { pageParam: PageParam<Item>; readonly signal: AbortSignal }) => {
      const { page, offset, cursor, before } = context.pageParam;
      // Otherwise, a reload that has been cancelled would still ask for all its other pages.
      if (before.length > 0 && context.signal.aborted) throw new CancelledError();
      const request = {
        page,
        offset,
        cursor,
        get signal() {
          return context.signal;
        },
      };
      const answer = checkAnswer(await loadPage(request)) ?? [];
      const loaded: Page<Item> = Array.isArray(answer) ? { items: answer } : withList(answer, 'items');
      const isRepeated = !getId && isSamePage(loaded.items, before.at(-1)?.items);
      const items = isRepeated ? [] : loaded.items;
      const totalCount = readNumeric(loaded.totalCount) ?? undefined;
      const isFull = items.length > 0 && items.length >= (pageSize ?? 1);
      const isMoreCounted = totalCount === undefined ? isFull : offset + items.length < totalCount;
      return {
        ...loaded,
        items,
        totalCount,
        hasMore: hasNewRow(items, before, getId) && (loaded.hasMore ?? isMoreCounted),
      };
    },
    initialPageParam: { page: 1, offset: 0, before: [] } as PageParam<Item>,
    getNextPageParam: (last: LoadedPage<Item>, pages: LoadedPage<Item>[]) =>
      last.hasMore
        ? { page: pages.length + 1, offset: countRows(pages), cursor: last.cursor, before: pages }
        : undefined,
    enabled: isEnabled,
  };
  const query = useInfiniteQuery(options, queryClient);
  const { data, error, status, fetchNextPage, hasNextPage, isFetching, isFetchNextPageError } = query;
  const { isFetchingNextPage, isRefetching } = query;
  const latest = useLatest(options);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `getId` does the same as the old one
  const items = useMemo(
    () =>
      withoutRepeats(
        (data?.pages ?? []).flatMap((page) => page.items),
        getId,
      ),
    [data],
  );

  /** The pages after which the next one was last asked for. */
  const [askedAfter, setAskedAfter] = useState<Pages<Item> | null>(null);
  const load = useCallback(async (pages: number) => {
    const { queryKey } = latest.current;
    const held = queryClient.getQueryData<Pages<Item>>(queryKey);
    const isLoaded = await refreshQuery(latest.current, () =>
      queryClient.infiniteQuery({ ...latest.current, pages, staleTime: 0 }),
    );
    const replaced = queryClient.getQueryData<Pages<Item>>(queryKey) ?? null;
    // Whoever has pressed "Load more" in the meantime would otherwise have to press it again.
    setAskedAfter((asked) => (asked === held ? replaced : asked));
    return isLoaded;
  }, []);
  const refresh = useCallback(() => load(1), [load]);
  const refreshInPlace = useCallback(() => {
    const held = queryClient.getQueryData<Pages<Item>>(latest.current.queryKey);
    return load(Math.min(held?.pages.length || 1, PAGES_IN_PLACE));
  }, [load]);

  /** Ends a running refresh: the rows stay as they are, and a next page continues to load. */
  const cancelRefresh = useCallback(() => {
    const { queryKey } = latest.current;
    const { data: held, fetchMeta } = queryClient.getQueryState<Pages<Item>>(queryKey) ?? {};
    if (!held || fetchMeta?.fetchMore) return;
    void queryClient.cancelQueries({ queryKey, exact: true }, { silent: true });
  }, []);

  const loadNextPage = useCallback(() => {
    if (data && hasNextPage) setAskedAfter(data);
  }, [data, hasNextPage]);
  const isNextPageDue = hasNextPage && askedAfter === data;
  const retryNextPage = useCallback(() => {
    setAskedAfter(queryClient.getQueryData<Pages<Item>>(latest.current.queryKey) ?? null);
    void fetchNextPage({ cancelRefetch: false });
  }, [fetchNextPage]);
  // Lists ask only once after the same rows, and a refresh may have cancelled that page. A failed one waits for
  // "Try again".
  const toContinue = isNextPageDue && !isFetching && !isFetchNextPageError ? data : null;
  useEffect(() => {
    if (!toContinue) return;
    // A refresh may be about to begin: it would be dropped while a page is loading.
    const timer = setTimeout(() => void fetchNextPage({ cancelRefetch: false }));
    return () => clearTimeout(timer);
  }, [toContinue, fetchNextPage]);

  /**
   * Changes the rows once the server has accepted a change: `setItems((posts) => posts.filter(isOther))`. A
   * page that is still loading may be from before the change and would undo it, so it is loaded again.
   */
  const setItems = useCallback(
    (change: (items: Item[]) => Item[]) => {
      const { queryKey } = latest.current;
      const { data: held, fetchStatus, fetchMeta } = queryClient.getQueryState<Pages<Item>>(queryKey) ?? {};
      if (!held) return;
      void queryClient.cancelQueries({ queryKey, exact: true }, { silent: true });
      const changed = replaceRows(held, change(held.pages.flatMap((page) => page.items)));
      queryClient.setQueryData<Pages<Item>>(queryKey, changed);
      setAskedAfter((asked) => (asked === held ? changed : asked));
      if (fetchStatus !== 'fetching') return;
      if (fetchMeta?.fetchMore) retryNextPage();
      else void refreshInPlace();
    },
    [refreshInPlace, retryNextPage],
  );

  return {
    items,
    loadingState: loadingStateOf({
      hasData: data !== undefined,
      isEmpty: items.length === 0,
      hasFailed: status === 'error',
    }),
    error: error as unknown,
    /** How many rows there are on the server, if it says so. */
    totalCount: data?.pages.at(-1)?.totalCount,
    hasMore: hasNextPage,
    loadNextPage,
    isLoadingNextPage: isFetchingNextPage || (isNextPageDue && !isFetchNextPageError),
    hasNextPageFailed: isFetchNextPageError,
    retryNextPage,
    isRefreshing: isRefetching,
    refresh,
    refreshInPlace,
    cancelRefresh,
    retry: refresh,
    setItems,
  };
}
