import { afterEach, expect, it, vi } from 'vitest';
import { getMonthsBetweenFromDates } from './walletMonths';

afterEach(() => vi.useRealTimers());

it('lists the months across the turn of the year', () => {
  vi.useFakeTimers({ now: new Date(2024, 1, 15) });
  const months = getMonthsBetweenFromDates('2023-11-30T10:00:00');
  expect(months.map(({ fromDate }) => fromDate)).toEqual([
    '2023-11-01',
    '2023-12-01',
    '2024-01-01',
    '2024-02-01',
  ]);
  expect(months.at(-1)?.toDate).toBe('2024-02-29');
  expect(getMonthsBetweenFromDates('soon')).toEqual([]);
});
