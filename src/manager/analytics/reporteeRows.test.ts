import { expect, it } from 'vitest';
import { completionOf, groupByPerson, searchRows } from './reporteeRows';

it('sums up the modules of each person in one row', () => {
  const moduleOf = (userId: number, completionPercentage: number, name: string) => ({
    userId,
    userName: `u${userId}`,
    completionPercentage,
    name,
  });
  const rows = groupByPerson([moduleOf(9, 100, 'Ropes'), moduleOf(4, 50, 'Knots'), moduleOf(9, 40, 'Boats')]);
  expect(rows).toMatchObject([
    { userId: 4, moduleCount: 1, completionCount: 0 },
    { userId: 9, moduleCount: 2, completionCount: 1, name: 'Boats' },
  ]);
  expect(rows.map(completionOf)).toEqual([0, 50]);
  expect(completionOf({ moduleCount: 0, completionCount: 0 })).toBe(0);
});

it('ignores capital letters and a last space in a search, and leaves out rows without a text', () => {
  const rows = [{ name: 'North' }, { name: null }, { name: 'UP NORTH' }, { name: 'South' }];
  const find = (text: string) => searchRows(rows, text, ({ name }) => name);
  expect(find('nOrth ')).toEqual([rows[0], rows[2]]);
  expect(find('')).toBe(rows);
});
