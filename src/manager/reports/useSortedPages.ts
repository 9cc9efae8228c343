import { useState } from 'react';
import type { Sort } from './ListControls';
import { ROWS_ON_A_PAGE } from './requests';

/**
 * Rows in the order that the reader has chosen. It holds for what was there when they chose: later pages follow
 * below in their own order, or they would slip in above the reader and never be seen.
 */
export function useSortedPages<Row>(
  rows: readonly Row[],
  sortRows: (rows: readonly Row[], sort: Sort) => Row[],
  initial: Sort,
) {
  const [sort, setSort] = useState(initial);
  const [sortedCount, setSortedCount] = useState(ROWS_ON_A_PAGE);
  return {
    sorted: [...sortRows(rows.slice(0, sortedCount), sort), ...rows.slice(sortedCount)],
    sort,
    setSort: (chosen: Sort) => {
      setSort(chosen);
      setSortedCount(rows.length);
    },
    /** For a list that begins anew. */
    restart: () => setSortedCount(ROWS_ON_A_PAGE),
  };
}
