import { useState } from 'react';
import type { Sort } from './ListControls';
import { ROWS_ON_A_PAGE } from './requests';

/**
 * Sorts the rows that are loaded when the user chooses an order. The rows of later pages are added below:
 * sorted in, they could land above what the user sees, and be missed.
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
    /** For a list that starts again with its first page. */
    restart: () => setSortedCount(ROWS_ON_A_PAGE),
  };
}
