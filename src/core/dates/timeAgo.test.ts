import { afterEach, expect, it, vi } from 'vitest';
import { dateLocale } from './dateLocale';
import { timeAgo } from './timeAgo';

afterEach(() => {
  vi.useRealTimers();
  dateLocale.set('en-in');
});

it.each([
  ['an hour ago', -60],
  ['a few seconds ago', 0],
  ['a few seconds ago', 10],
])('says "%s" when the server’s date is %i minutes from now', (text, minutes) => {
  vi.useFakeTimers();
  expect(timeAgo(Date.now() + minutes * 60_000)).toBe(text);
});

it.each([
  ['منذ ساعة واحدة', 1],
  ['منذ ساعتين', 2],
  ['منذ 10 ساعات', 10],
  ['منذ 14 ساعة', 14],
  ['منذ 3 أيام', 3 * 24],
  ['منذ 20 يومًا', 20 * 24],
])('counts in Arabic: "%s"', (text, hours) => {
  dateLocale.set('ar');
  expect(timeAgo(Date.now() - hours * 3_600_000)).toBe(text);
});
