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

it('leaves rows in view alone, even if more of the others show something new', () => {
  const list = document.createElement('div');
  const rows = [1, 2, 3, 4, 5].map(() => list.appendChild(document.createElement('div')));
  const fill = (places: number[]) => {
    for (const [index, row] of rows.entries()) row.dataset.row = String(places[index]);
    sortRows(list);
  };
  fill([1, 2, 3, 4, 5]);
  const move = vi.spyOn(list, 'insertBefore');
  fill([6, 7, 8, 4, 5]);
  expect([...list.children]).toEqual([...rows.slice(3), ...rows.slice(0, 3)]);
  expect(move).toHaveBeenCalledTimes(3);
});
