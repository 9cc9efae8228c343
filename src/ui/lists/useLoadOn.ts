import { useEffect } from 'react';

interface LoadingList {
  hasMore: boolean;
  hasNextPageFailed: boolean;
  loadNextPage: () => void;
}

/**
 * For lists that show only some of their rows: loads the next page while too few are left (`isShort`).
 * Returns whether more rows may still come.
 */
export function useLoadOn({ hasMore, hasNextPageFailed, loadNextPage }: LoadingList, isShort: boolean) {
  const isLoadingOn = isShort && hasMore && !hasNextPageFailed;
  useEffect(() => {
    if (isLoadingOn) loadNextPage();
  }, [isLoadingOn, loadNextPage]);
  return isLoadingOn;
}
