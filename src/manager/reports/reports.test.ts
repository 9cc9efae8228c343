import { expect, it } from 'vitest';
import { calculateAverageScore, readFailCount, summarizeResults } from './assessmentFigures';
import { sortRows } from './sortRows';

const scored = (...scores: (number | null)[]) =>
  scores.map((userScorePercentage) => ({ userScorePercentage }));
const judged = (...results: (string | null)[]) => results.map((result) => ({ result }));

it.each([
  [scored(80, 0), 40],
  [scored(33, 34), 34],
  [scored(0), 0],
  [scored(80, -1), undefined],
  [scored(null, 80), undefined],
  [[null], undefined],
  [[], undefined],
  [null, undefined],
])('averages scores only when all assessments have one: %j', (assessments, average) => {
  expect(calculateAverageScore(assessments)).toBe(average);
});

it.each([
  [judged('Pass', 'Fail', 'Pass'), '2 Pass and 1 Fail'],
  [judged('Fail', 'Fail', 'pass'), '2 Fail'],
  [judged('Pass'), '1 Pass'],
  [judged(null), '-'],
  [judged(null, null), undefined],
  [undefined, undefined],
])('sums up results: %j', (assessments, summary) => {
  expect(summarizeResults(assessments)).toBe(summary);
});

it.each([
  ['10 Fail', '10'],
  ['2 Pass and 12 Fail', '12'],
  ['Fail', '1'],
  ['1 Pass', '-'],
  [null, '-'],
])('reads the number of failed assessments from "%s"', (result, count) => {
  expect(readFailCount(result)).toBe(count);
});

it('sorts numbers by value, treats missing values as the smallest and keeps the order of equal ones', () => {
  const rows = [
    { id: 1, value: 9 },
    { id: 2, value: 10 },
    { id: 3, value: 9 },
    { id: 4, value: null },
  ];
  const sorted = (order: 'asc' | 'desc') => sortRows(rows, order, ({ value }) => value).map(({ id }) => id);
  expect(sorted('asc')).toEqual([4, 1, 3, 2]);
  expect(sorted('desc')).toEqual([2, 1, 3, 4]);
});
