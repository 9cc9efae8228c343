// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import { batchRecord, findBatch, sessionsOf } from './classroom.ts';
import { accounts } from './data/accounts.ts';
import { moduleById } from './data/catalogue.ts';
import { hasKpi, weeksOf } from './kpis.ts';
import { dayAt } from './learning.ts';

afterEach(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

const person = { ...accounts.now.find(hasKpi)!, createdOn: '' };

it.each([
  // The clocks go forward here: the next day has only 23 hours.
  ['America/Los_Angeles', '2026-03-08T07:30:00Z', '2026-03-08T16:00:00.000Z', '2026-03-01'],
  ['Pacific/Auckland', '2026-03-08T20:00:00Z', '2026-03-09T20:00:00.000Z', '2026-03-08'],
  ['Asia/Kolkata', '2026-03-08T20:00:00Z', '2026-03-10T03:30:00.000Z', '2026-03-08'],
])('counts days by the calendar in %s', (zone, now, tomorrow, sunday) => {
  vi.stubEnv('TZ', zone);
  vi.useFakeTimers({ now: new Date(now) });
  expect(dayAt(1)).toBe(tomorrow);
  const dates = weeksOf(person).map(({ metricDate }) => metricDate);
  expect(dates[0]).toBe(`${sunday}T00:00:00`);
  expect(dates.every((date) => new Date(`${date}Z`).getUTCDay() === 0)).toBe(true);
});

it('gives a class that runs now the same times in replies shortly after one another, also at night', () => {
  const now = new Date(2026, 2, 9, 22, 7, 3, 120);
  vi.useFakeTimers({ now });
  const { module, batch } = findBatch(moduleById(1316)!, 131601);
  const times = () => {
    const { batchStartDate, batchEndDate } = batchRecord(module, batch);
    return [batchStartDate, batchEndDate, ...sessionsOf(batch).map(({ start }) => start)];
  };
  const first = times();
  expect(first[0] < first[1]).toBe(true);
  // Some classes can be completed on their last day only.
  expect(new Date(first[1]).getDate()).toBe(now.getDate());
  vi.advanceTimersByTime(1500);
  expect(times()).toEqual(first);
});
