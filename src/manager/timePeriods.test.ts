import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { getDateRangeFromKey, getTimePeriodOptionsWithQuarters } from './timePeriods';

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.setSystemTime(new Date(2024, 1, 15, 10));
});
afterEach(() => vi.useRealTimers());

const day = (...[year, month, date]: [number, number, number]) =>
  new Date(year, month - 1, date).toISOString();
const endOf = (...[year, month, date]: [number, number, number]) =>
  new Date(year, month - 1, date, 23, 59, 59, 999).toISOString();

it.each([
  ['current_month', day(2024, 2, 1), endOf(2024, 2, 15)],
  ['last_month', day(2024, 1, 1), endOf(2024, 1, 31)],
  ['last_quarter', day(2023, 10, 1), endOf(2023, 12, 31)],
  ['q4_2023_to_date', day(2023, 10, 1), endOf(2024, 2, 15)],
  ['q5_2024_to_date', '', ''],
  ['all_time', '', ''],
])('%s runs from %s to %s', (key, fromTimePeriod, toTimePeriod) => {
  expect(getDateRangeFromKey(key)).toEqual({ fromTimePeriod, toTimePeriod });
});

it('offers the current quarter and the three before it', () => {
  const quarters = getTimePeriodOptionsWithQuarters().slice(4);
  expect(quarters.map(({ key }) => key)).toEqual([
    'q1_2024_to_date',
    'q4_2023_to_date',
    'q3_2023_to_date',
    'q2_2023_to_date',
  ]);
  expect(quarters[1].label).toMatch(/^Oct 2023 /);
});
