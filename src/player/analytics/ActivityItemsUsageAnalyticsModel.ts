import { readList } from '../../core/lib/readValues';

interface ItemsUsage {
  activityItemsCount: number;
  /** The times that earlier visits have saved, one list for each visit. */
  previousUsageAnalytics?: unknown[];
}

/**
 * How long each page, question or card of an activity was open, in milliseconds. An item that was open at all
 * counts as seen, and an activity is complete once all its items were.
 */
export class ActivityItemsUsageAnalyticsModel {
  readonly currentUsageAnalytics: number[];
  readonly aggregatedPreviousUsageAnalytics: number[];

  constructor({ activityItemsCount, previousUsageAnalytics }: ItemsUsage) {
    const items = Array.from({ length: activityItemsCount }, (_, index) => index);
    const visits = readList(previousUsageAnalytics).filter(Array.isArray);
    this.currentUsageAnalytics = items.map(() => 0);
    this.aggregatedPreviousUsageAnalytics = items.map((index) =>
      visits.reduce((sum, visit) => sum + (Number(visit[index]) || 0), 0),
    );
  }

  /** Items are numbered from 1. */
  updateCurrentUsageAnalytics(itemNumber: number, milliseconds: number) {
    const index = itemNumber - 1;
    if (index in this.currentUsageAnalytics) this.currentUsageAnalytics[index] += milliseconds;
  }
  getCurrentUsageAnalytics() {
    return this.currentUsageAnalytics;
  }

  getUsageCompletionPercentage(includeCurrent = false): number {
    const seen = this.seenItems(includeCurrent);
    return seen.length === 0 ? 0 : Math.round((seen.filter(Boolean).length / seen.length) * 100);
  }
  isUsageAlreadyComplete() {
    return this.isAllSeen(false);
  }
  /** Ignores items that cannot be shown (`isMissing`, by index) if at least half of all items were seen. */
  isUsageComplete(isMissing: (index: number) => boolean = () => false) {
    return this.isAllSeen(true, isMissing);
  }

  /** Index of the item before the first unseen one; 0 if all items were seen. */
  getCurrentUsageIndex(): number {
    const firstUnseen = this.seenItems(false).indexOf(false);
    return Math.max(firstUnseen - 1, 0);
  }

  private seenItems(includeCurrent: boolean): boolean[] {
    return this.aggregatedPreviousUsageAnalytics.map(
      (time, index) => time > 0 || (includeCurrent && this.currentUsageAnalytics[index] > 0),
    );
  }
  private isAllSeen(includeCurrent: boolean, isMissing?: (index: number) => boolean) {
    const seen = this.seenItems(includeCurrent);
    const count = seen.filter(Boolean).length;
    return (
      count > 0 && count >= seen.length / 2 && seen.every((isSeen, index) => isSeen || isMissing?.(index))
    );
  }
}
