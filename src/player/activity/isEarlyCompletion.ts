import type { AnalyticsTracker } from '../analytics/AnalyticsTracker';

const MINUTE = 60_000;

/** Whether the learner has spent less than half of the time that the activity usually takes. */
export function isEarlyCompletion(
  tracker: Pick<AnalyticsTracker, 'getCurrentTotalActiveTime' | 'getBrowserTimeSpent'> | null | undefined,
  /** Minutes of earlier visits. */
  cumulativeTimeSpent: number | null | undefined,
  /** Milliseconds */
  estimatedDuration: number | undefined,
): boolean {
  if (!tracker || !estimatedDuration) return false;
  const spentNow = tracker.getCurrentTotalActiveTime() || tracker.getBrowserTimeSpent() || 0;
  return spentNow + (cumulativeTimeSpent || 0) * MINUTE < estimatedDuration / 2;
}
