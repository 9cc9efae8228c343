import { afterEach, expect, it, vi } from 'vitest';
import { timeAgo } from './timeAgo';

afterEach(() => void vi.useRealTimers());

it.each([
  ['an hour ago', -60],
  ['a few seconds ago', 0],
  ['a few seconds ago', 10],
])('says "%s" for what the server dates %i minutes from now', (text, minutes) => {
  vi.useFakeTimers();
  expect(timeAgo(Date.now() + minutes * 60_000)).toBe(text);
});
