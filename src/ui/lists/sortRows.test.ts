import { expect, it, vi } from 'vitest';
import { sortRows } from './sortRows';

it.each([
  { rows: [1, 2, 3], moves: 0 },
  { rows: [4, 5, 1, 2, 3], moves: 2 },
  { rows: [3, 4, 5, 2], moves: 1 },
  { rows: [6, 7, 3, 2, 4, 5], moves: 3 },
])('sorts $rows by moving as few rows as it can', ({ rows, moves }) => {
  const list = document.createElement('div');
  for (const row of rows) list.appendChild(document.createElement('div')).dataset.row = String(row);
  const move = vi.spyOn(list, 'insertBefore');
  sortRows(list);
  const sorted = [...list.children].map((row) => Number((row as HTMLElement).dataset.row));
  expect(sorted).toEqual(rows.toSorted());
  expect(move).toHaveBeenCalledTimes(moves);
});
