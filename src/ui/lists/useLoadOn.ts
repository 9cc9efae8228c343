import { useEffect } from 'react';

interface LoadingList {
  hasMore: boolean;
  hasNextPageFailed: boolean;
  loadNextPage: () => void;
}

/**
 * For lists that show only some of their rows: while too few are left (`isShort`), the next page is asked for.
 * True as long as more may come.
 */
export function useLoadOn({ hasMore, hasNextPageFailed, loadNextPage }: LoadingList, isShort: boolean) {
  const isLoadingOn = isShort && hasMore && !hasNextPageFailed;
  useEffect(() => {
    if (isLoadingOn) loadNextPage();
  }, [isLoadingOn, loadNextPage]);
  return isLoadingOn;
}
