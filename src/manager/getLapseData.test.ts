import { expect, it } from 'vitest';
import { getLapseData } from './getLapseData';

const report = (fileName: string, rowData?: object) => ({ fileName, rowData });
const foundIn = (data: object[], stopAtFirst?: boolean) =>
  getLapseData({ data }, stopAtFirst).map((day) =>
    day.data.map(({ dateWithType, value }) => [dateWithType, value]),
  );

it.each([
  [
    'a rise',
    [report('20230415_093000_x', { dfs_count: 1 }), report('20230416_143000_x', { dfs_count: '2', dsr: 9 })],
    [[['20230416_143000_dfs_count', '2']]],
  ],
  [
    'a fall',
    [report('20230415_093000_x', { dfs_count: 2 }), report('20230416_143000_x', { dfs_count: 1 })],
    [],
  ],
  ['a single report', [report('20230415_093000_x', { dfs_count: 2 })], []],
  [
    'reports without a time or counters',
    [report('latest', { dfs_count: 2 }), report('20230415_093000_x')],
    [],
  ],
])('finds the right lapses in %s', (_, data, expected) => expect(foundIn(data)).toEqual(expected));

it('lists lapses by counter, then by day, and stops at the first one if asked', () => {
  const data = [
    report('20230417_080000_x', { tsdbnr: 1, dfs_count: 3 }),
    report('20230416_080000_x', { tsdbnr: 1, dfs_count: 1 }),
    report('20230415_080000_x', { tsdbnr: 0, dfs_count: 0 }),
  ];
  expect(foundIn(data)).toEqual([
    [
      ['20230416_080000_tsdbnr', 1],
      ['20230416_080000_dfs_count', 1],
    ],
    [['20230417_080000_dfs_count', 3]],
  ]);
  expect(foundIn(data, true)).toEqual([[['20230416_080000_tsdbnr', 1]]]);
});
