import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ActivityPlaybackUsageAnalyticsModel, type Segment } from './ActivityPlaybackUsageAnalyticsModel';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const segments = (...pairs: [start: number, end: number][]): Segment[] =>
  pairs.map(([start, end]) => ({ start, end }));
const visits = (...previousUsageAnalytics: unknown[]) =>
  new ActivityPlaybackUsageAnalyticsModel({ previousUsageAnalytics });

it('merges the parts that were watched on several visits', () => {
  const usage = visits(
    segments([0, 10_000], [30_000, 40_000]),
    'broken',
    [null, { start: 1 }, ...segments([5000, 20_000], [20_000, 25_000])],
    segments([40_001, 41_000]),
  );
  expect(usage.getPlaybackAnalytics()).toEqual(segments([0, 25_000], [30_000, 40_000], [40_001, 41_000]));
  expect([usage.getStartPoint(), usage.getLeastStartPoint()]).toEqual([41_000, 25_000]);
});

it.each([
  [940, 94, false],
  [941, 95, true],
])('takes %i ms of a second for %i per cent', (end, percentage, isComplete) => {
  const usage = visits(segments([0, end]));
  usage.setPlaybackDuration(1);
  expect(usage.getUsageCompletionPercentage(false)).toBe(percentage);
  expect([usage.isUsageAlreadyComplete(), usage.isUsageComplete()]).toEqual([isComplete, isComplete]);
});

/** Watches for some seconds, and reports the position twice a second. */
function watch(usage: ActivityPlaybackUsageAnalyticsModel, from: number, seconds: number, speed = 1) {
  usage.updateCurrentUsageAnalytics(true, from);
  for (let time = 0.5; time <= seconds; time += 0.5) {
    vi.advanceTimersByTime(500);
    usage.updateCurrentUsageAnalytics(false, from + time * speed);
  }
}

it('counts each watched part once, at any speed, and no part that was skipped', () => {
  const usage = visits(segments([0, 20_000]));
  usage.setPlaybackDuration(100);
  watch(usage, 10, 20);
  watch(usage, 60, 10, 2);
  watch(usage, 60, 20, 0.25);
  expect(usage.getPlaybackAnalytics()).toEqual(segments([0, 30_000], [60_000, 80_000]));
  expect([usage.getUsageCompletionPercentage(true), usage.getTotalPlaybackPercentage()]).toEqual([50, 45]);

  usage.updateCurrentUsageAnalytics(true, 85);
  vi.advanceTimersByTime(4000);
  usage.updateCurrentUsageAnalytics(false, 95);
  expect(usage.getMaxViewedPoint()).toBe(85_000);
  usage.updateCurrentUsageAnalytics(false, 40);
  expect(usage.getCurrentUsageAnalytics().at(-1)).toEqual({ start: 40_000, end: 40_000 });
});

it.each([
  [segments([0, 60_000]), segments([0, 30_000]), 2],
  [segments([0, 12_000], [12_000, 20_000]), [], 0],
  [segments([0, 12_000], [12_000, 20_000], [20_000, 31_000]), [], 1],
])('counts a view when enough of the video was watched', (first, second, views) => {
  const usage = new ActivityPlaybackUsageAnalyticsModel({
    playbackDuration: 60,
    previousUsageAnalytics: [first, second],
    activityMetaInformation: { allowedViewCount: 2, durationThresholdPercentage: 50 },
  });
  expect(usage.getViewedCount()).toBe(views);
});
