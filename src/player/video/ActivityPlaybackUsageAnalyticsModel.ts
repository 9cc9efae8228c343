import { monotonicTime } from '../../core/dates/measuredTime';
import { isRecord } from '../../core/lib/readValues';

/** A part that was watched, in whole milliseconds from the start. */
export interface Segment {
  start: number;
  end: number;
}

export interface ViewRestriction {
  allowedViewCount?: number | null;
  /** A view counts only if this share of the video was watched, in per cent. */
  durationThresholdPercentage?: number;
}

interface PlaybackUsage {
  /** In seconds. */
  playbackDuration?: number;
  viewedCount?: number;
  activityMetaInformation?: ViewRestriction;
  /** For each earlier visit, a list of the segments that were watched. */
  previousUsageAnalytics?: unknown;
  currentUsageAnalytics?: Segment[];
}

const COMPLETE = 95;
const BUCKET_SECONDS = 5;

const isSegment = (item: unknown): item is Segment =>
  isRecord(item) && Number.isFinite(item.start) && Number.isFinite(item.end);

const lengthOf = (segments: Segment[]) => segments.reduce((sum, { start, end }) => sum + end - start, 0);
const furthestEnd = (segments: Segment[]) => Math.max(0, ...segments.map(({ end }) => end));

const bucketAt = (position: number) => Math.floor(Math.round(position / 1000) / BUCKET_SECONDS);

/** The numbers of the buckets, each of five seconds, that a segment touches. */
function bucketsOf({ start, end }: Segment): number[] {
  if (start === end) return [];
  const first = bucketAt(start);
  return Array.from({ length: bucketAt(end) - first + 1 }, (_, step) => first + step);
}

/**
 * Records which parts of a video were watched on this and earlier visits, and calculates progress and views
 * from that.
 */
export class ActivityPlaybackUsageAnalyticsModel {
  /** In seconds until `setPlaybackDuration` is called, in milliseconds afterwards. */
  playbackDuration: number;
  viewedCount: number;
  readonly activityMetaInformation: ViewRestriction | undefined;
  readonly previousUsageAnalytics: Segment[][];
  readonly aggregatedPreviousUsageAnalytics: Segment[];
  readonly currentUsageAnalytics: Segment[];
  private lastPushedTime = monotonicTime();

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

  /** `duration` is in seconds. */
  setPlaybackDuration(duration: number) {
    this.playbackDuration = Math.round(duration * 1000);
  }
  getPlaybackDuration() {
    return this.playbackDuration;
  }

  /** Starts a new segment at this position, or extends the last one up to it. */
  updateCurrentUsageAnalytics(isNewPacket: boolean, seconds: number) {
    const position = Math.trunc(seconds * 1000);
    const last = this.currentUsageAnalytics.at(-1);
    if (isNewPacket || !last || position < last.start) {
      this.currentUsageAnalytics.push({ start: position, end: position });
      this.lastPushedTime = monotonicTime();
      return;
    }
    // Videos play at double speed at most. If the position has moved on faster, the learner has skipped a
    // part.
    if (monotonicTime() - this.lastPushedTime >= (position - last.start) / 2) last.end = position;
  }
  getCurrentUsageAnalytics() {
    return this.currentUsageAnalytics;
  }
  getPlaybackAnalytics() {
    return this.aggregateAnalytics([this.aggregatedPreviousUsageAnalytics, this.currentUsageAnalytics]);
  }

  /** In whole per cent, rounded up. */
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
  /** Despite its name, this is true as long as nothing was watched. */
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
  /** Counts only this visit, with repeated parts each time. */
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
    const watched = this.previousUsageAnalytics.flatMap((visit) => {
      const buckets = visit.flatMap(bucketsOf);
      // A segment often begins in the bucket in which the one before has ended: it was watched only once.
      return buckets.filter((bucket, at) => bucket !== buckets[at - 1]);
    });
    /** How often each bucket was watched. */
    const counts: number[] = new Array(Math.floor(this.playbackDuration / BUCKET_SECONDS) + 1).fill(0);
    for (const bucket of watched) counts[bucket] = (counts[bucket] ?? 0) + 1;
    for (let level = 1; level <= allowedViewCount; level++) {
      const share = (100 * counts.filter((count) => count >= level).length) / counts.length;
      if (share >= durationThresholdPercentage) this.viewedCount++;
    }
  }
}
