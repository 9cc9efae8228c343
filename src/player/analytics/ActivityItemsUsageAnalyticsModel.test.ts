import { expect, it } from 'vitest';
import { ActivityItemsUsageAnalyticsModel } from './ActivityItemsUsageAnalyticsModel';

it('adds up earlier visits, and ignores those that cannot be read', () => {
  const usage = new ActivityItemsUsageAnalyticsModel({
    activityItemsCount: 4,
    previousUsageAnalytics: [[100, 0, 0, 0], null, 'broken', [50, 20, 0, 0, 999]],
  });
  expect(usage.aggregatedPreviousUsageAnalytics).toEqual([150, 20, 0, 0]);
  expect(usage.getUsageCompletionPercentage(true)).toBe(50);
  // The activity opens again at the page that was read last.
  expect(usage.getCurrentUsageIndex()).toBe(1);
  usage.updateCurrentUsageAnalytics(3, 10);
  usage.updateCurrentUsageAnalytics(4, 10);
  usage.updateCurrentUsageAnalytics(5, 10);
  expect(usage.getCurrentUsageAnalytics()).toEqual([0, 0, 10, 10]);
  expect([usage.isUsageAlreadyComplete(), usage.isUsageComplete()]).toEqual([false, true]);
});

it.each([
  [0, [], { isComplete: false, percentage: 0, index: 0 }],
  [2, undefined, { isComplete: false, percentage: 0, index: 0 }],
  [2, [[5, 5]], { isComplete: true, percentage: 100, index: 0 }],
])('starts %i items with %j', (activityItemsCount, previousUsageAnalytics, expected) => {
  const usage = new ActivityItemsUsageAnalyticsModel({ activityItemsCount, previousUsageAnalytics });
  expect({
    isComplete: usage.isUsageAlreadyComplete(),
    percentage: usage.getUsageCompletionPercentage(),
    index: usage.getCurrentUsageIndex(),
  }).toEqual(expected);
});
