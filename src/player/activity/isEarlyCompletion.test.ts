import { expect, it } from 'vitest';
import { isEarlyCompletion } from './isEarlyCompletion';

const spent = (inApp: number, inBrowser: number | null = null) => ({
  getCurrentTotalActiveTime: () => inApp,
  getBrowserTimeSpent: () => inBrowser,
});

it.each([
  [spent(150_000), 2, 600_000, true],
  [spent(181_000), 2, 600_000, false],
  [spent(0, 200_000), 0, 600_000, true],
  [spent(0, 300_000), 0, 600_000, false],
  [spent(0), 0, 0, false],
  [null, 0, 600_000, false],
])('%o after %i minutes, of %i ms: %s', (tracker, minutes, estimate, expected) => {
  expect(isEarlyCompletion(tracker, minutes, estimate)).toBe(expected);
});
