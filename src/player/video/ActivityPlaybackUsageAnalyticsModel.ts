import { steadyTime } from '../../core/dates/measuredTime';
import { isRecord } from '../../core/lib/readValues';

/** A stretch that was watched, in whole milliseconds from the start. */
export interface Segment {
  start: number;
  end: number;
}

export interface ViewRestriction {
  allowedViewCount?: number | null;
  /** How much of the film has to be watched for it to count as a view. */
  durationThresholdPercentage?: number;
}

interface PlaybackUsage {
  /** Seconds */
  playbackDuration?: number;
  viewedCount?: number;
  activityMetaInformation?: ViewRestriction;
  /** A list of segments for each earlier visit. */
  previousUsageAnalytics?: unknown;
  currentUsageAnalytics?: Segment[];
}

const COMPLETE = 95;
const BUCKET_SECONDS = 5;

const isSegment = (item: unknown): item is Segment =>
  isRecord(item) && Number.isFinite(item.start) && Number.isFinite(item.end);

const lengthOf = (segments: Segment[]) => segments.reduce((sum, { start, end }) => sum + end - start, 0);
const furthestEnd = (segments: Segment[]) => Math.max(0, ...segments.map(({ end }) => end));

/** Which stretches of a film were watched, in this visit and in earlier ones, and what that amounts to. */
export class ActivityPlaybackUsageAnalyticsModel {
  /** Seconds until `setPlaybackDuration` has run, milliseconds from then on. */
  playbackDuration: number;
  viewedCount: number;
  readonly activityMetaInformation: ViewRestriction | undefined;
  readonly previousUsageAnalytics: Segment[][];
  readonly aggregatedPreviousUsageAnalytics: Segment[];
  readonly currentUsageAnalytics: Segment[];
  private lastPushedTime = steadyTime();

  constructor(usage: PlaybackUsage = {}) {
    this.playbackDuration = usage.playbackDuration ?? 0;
    this.viewedCount = usage.viewedCount ?? 0;
    this.activityMetaInformation = usage.activityMetaInformation;
    this.previousUsageAnalytics =
      this.curateBadDataInPreviousUsageAnalytics(usage.previousUsageAnalytics) ?? [];
    this.aggregatedPreviousUsageAnalytics = this.aggregateAnalytics(this.previousUsageAnalytics);
    this.currentUsageAnalytics = usage.currentUsageAnalytics ?? [];
    if (this.activityMetaInformation) this.initViewCountWithDurationThreshold();
  }

  /** Seconds */
  setPlaybackDuration(duration: number) {
    this.playbackDuration = Math.round(duration * 1000);
  }
  getPlaybackDuration() {
    return this.playbackDuration;
  }

  /** Opens a stretch at this position, in seconds, or has the last one reach up to it. */
  updateCurrentUsageAnalytics(isNewPacket: boolean, seconds: number) {
    const position = Math.trunc(seconds * 1000);
    const last = this.currentUsageAnalytics.at(-1);
    if (isNewPacket || !last || position < last.start) {
      this.currentUsageAnalytics.push({ start: position, end: position });
      this.lastPushedTime = steadyTime();
      return;
    }
    // Nobody watches more than twice as fast: it was a jump.
    if (steadyTime() - this.lastPushedTime >= (position - last.start) / 2) last.end = position;
  }
  getCurrentUsageAnalytics() {
    return this.currentUsageAnalytics;
  }
  getPlaybackAnalytics() {
    return this.aggregateAnalytics([this.aggregatedPreviousUsageAnalytics, this.currentUsageAnalytics]);
  }

  /** Whole per cent, rounded up. */
  getUsageCompletionPercentage(includeCurrent: boolean) {
    const segments = includeCurrent ? this.getPlaybackAnalytics() : this.aggregatedPreviousUsageAnalytics;
    return Math.ceil((100 * lengthOf(segments)) / this.playbackDuration);
  }
  isUsageAlreadyComplete() {
    return this.getUsageCompletionPercentage(false) >= COMPLETE;
  }
  isUsageComplete() {
    return this.getUsageCompletionPercentage(true) >= COMPLETE;
  }
  /** True while nothing was watched. */
  hasUsageBegun() {
    return this.getUsageCompletionPercentage(true) === 0;
  }
  hasLocationBeenSeen(position = 0) {
    return this.getUsageCompletionPercentage(true) >= (100 * position) / this.playbackDuration;
  }

  getStartPoint() {
    return furthestEnd(this.aggregatedPreviousUsageAnalytics);
  }
  getLeastStartPoint() {
    const ends = this.aggregatedPreviousUsageAnalytics.map(({ end }) => end);
    return ends.length > 0 ? Math.min(...ends) : 0;
  }
  getMaxViewedPoint() {
    return Math.max(this.getStartPoint(), furthestEnd(this.currentUsageAnalytics));
  }
  getViewedCount() {
    return this.viewedCount;
  }
  /** Of this visit alone, repeats included. */
  getTotalPlaybackPercentage() {
    return Math.trunc((100 * lengthOf(this.currentUsageAnalytics)) / this.playbackDuration);
  }

  aggregateAnalytics(lists: Segment[][]): Segment[] {
    const segments = lists.flat().map(({ start, end }) => ({ start, end }));
    if (segments.length <= 1) return segments;
    const merged: Segment[] = [];
    for (const segment of segments.sort((one, other) => one.start - other.start)) {
      const around = merged.find(({ start, end }) => start <= segment.start && segment.start <= end);
      if (around) around.end = Math.max(around.end, segment.end);
      else merged.push(segment);
    }
    return merged;
  }

  curateBadDataInPreviousUsageAnalytics(visits: unknown): Segment[][] | undefined {
    if (!Array.isArray(visits)) return undefined;
    return visits.map((visit) => (Array.isArray(visit) ? visit.filter(isSegment) : []));
  }

  initViewCountWithDurationThreshold() {
    const { allowedViewCount, durationThresholdPercentage } = this.activityMetaInformation ?? {};
    if (!allowedViewCount || durationThresholdPercentage === undefined) return;
    const buckets: number[] = new Array(Math.floor(this.playbackDuration / BUCKET_SECONDS) + 1).fill(0);
    const bucketAt = (position: number) => Math.floor(Math.round(position / 1000) / BUCKET_SECONDS);
    for (const visit of this.previousUsageAnalytics) {
      let lastCounted = -1;
      for (const { start, end } of visit) {
        if (start === end) continue;
        for (let index = bucketAt(start); index <= bucketAt(end); index++) {
          if (index === lastCounted) continue;
          while (buckets.length <= index) buckets.push(0);
          buckets[index]++;
          lastCounted = index;
        }
      }
    }
    for (let level = 1; level <= allowedViewCount; level++) {
      const share = (100 * buckets.filter((count) => count >= level).length) / buckets.length;
      if (share >= durationThresholdPercentage) this.viewedCount++;
    }
  }
}
