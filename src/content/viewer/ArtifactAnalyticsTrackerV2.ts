import { monotonicTime } from '../../core/dates/measuredTime';
import { logFailure } from '../../models/logFailure';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { deviceInfo } from '../../platform/device';
import { ArtifactsAPIHelper, rememberPosition } from './ArtifactsAPIHelper';

interface TrackerOptions {
  moduleId: number | string;
  artifactType: unknown;
  /** The position at which the learner stopped last time, in seconds. */
  lastPlayedDuration?: number;
  /** Asks a video's player for its position. The player may be gone, or never answer. */
  getPosition?: () => Promise<number> | undefined;
  /** Called each time the server has taken a report. */
  onReport?: () => void;
}

const REPORT_INTERVAL = 120_000;
const IDLE_LIMIT = 120_000;
const POSITION_LIMIT = 1000;
const MIN_SECONDS = 10;

/** Measures the time spent on one content item, and reports it until the server calls the item complete. */
export class ArtifactAnalyticsTrackerV2 {
  private analyticsId = 0;
  private isComplete = false;
  private isPaused: boolean;
  private closedSeconds = 0;
  private segmentStart = monotonicTime();
  private position: number;
  /** Where the visit began, and what it has reported. */
  private readonly positions: number[];
  /** What the server has taken last. */
  private taken: { time: number; position: number } | undefined;
  private hasRestarted = false;
  private reportTimer: ReturnType<typeof setInterval> | undefined;
  private idleTimer: ReturnType<typeof setTimeout> | undefined;
  private last: Promise<unknown> = Promise.resolve();
  private readonly isVideo: boolean;

  /** The time of an article starts at once, that of videos and podcasts when they play. */
  constructor(private readonly options: TrackerOptions) {
    this.isVideo = options.artifactType === ArtifactModule.ArtifactType.VIDEO;
    this.isPaused = this.isVideo || options.artifactType === ArtifactModule.ArtifactType.PODCAST;
    this.position = options.lastPlayedDuration ?? 0;
    this.positions = [this.position];
  }

  /** The time spent during this visit. */
  get timeSpentInSeconds(): number {
    const running = this.isPaused ? 0 : Math.floor((monotonicTime() - this.segmentStart) / 1000);
    return this.closedSeconds + running;
  }
  get hasInitialAnalyticsBeenCreated() {
    return this.analyticsId !== 0;
  }
  get isArtifactCompleted() {
    return this.isComplete;
  }
  set updateCompletionStatus(isComplete: boolean) {
    this.isComplete = isComplete;
  }

  /** Starts the regular reports. Resolves with whether the server has taken the first one. */
  startTrackingArtifact(): Promise<boolean> {
    if (!this.isPaused) this.setTimers();
    return this.report();
  }

  /** Called when the learner scrolls, which shows that they are still reading. */
  clearAndResetInActiveTimeoutTracker() {
    if (this.isPaused) return;
    this.setInActiveTimeoutTracker();
    if (this.hasRestarted) return;
    this.hasRestarted = true;
    void this.startTrackingArtifact();
  }

  pauseTracking() {
    if (!this.isPaused) void this.endTracking();
  }

  /** Stops measuring. Resolves with whether the server has taken the last report. */
  endTracking(): Promise<boolean> {
    this.closedSeconds = this.timeSpentInSeconds;
    this.isPaused = true;
    return this.clearArtifactAnalyticsInterval();
  }

  resumeTracking() {
    this.setTimers();
    if (!this.isPaused) return;
    this.isPaused = false;
    this.segmentStart = monotonicTime();
    if (!this.hasInitialAnalyticsBeenCreated) void this.report();
  }

  /** Stops the regular reports and sends a last one. */
  clearArtifactAnalyticsInterval(): Promise<boolean> {
    clearInterval(this.reportTimer);
    clearTimeout(this.idleTimer);
    return this.report();
  }

  /**
   * Called when the browser hides the page, perhaps for good. Reading and listening end here, a video may
   * play on. Nothing is sent before the first reply: without its `analyticsId`, the server would count a
   * second visit.
   */
  leaveApp() {
    if (!deviceInfo.isBrowser || this.isPaused || !this.hasInitialAnalyticsBeenCreated) return;
    if (!this.isVideo) {
      this.closedSeconds = this.timeSpentInSeconds;
      this.isPaused = true;
      clearInterval(this.reportTimer);
      clearTimeout(this.idleTimer);
    }
    this.last = Promise.all([this.last, this.send(true)]);
  }

  /** Remembers a video's position, for reports that are sent when the player is gone. */
  async updatePosition() {
    if (!this.isVideo) return;
    const asked = this.options.getPosition?.();
    if (!asked) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const limit = new Promise<number>((resolve) => {
      timer = setTimeout(() => resolve(0), POSITION_LIMIT);
    });
    // The player reports 0 while it doesn't know its position. Then the last known one stays.
    this.position = (await Promise.race([asked, limit]).catch(() => 0)) || this.position;
    clearTimeout(timer);
  }

  private setTimers() {
    clearInterval(this.reportTimer);
    this.reportTimer = setInterval(() => this.report(), REPORT_INTERVAL);
    this.setInActiveTimeoutTracker();
  }

  /** Stops the regular reports if the learner doesn't scroll for a while, except during a video. */
  private setInActiveTimeoutTracker() {
    clearTimeout(this.idleTimer);
    if (!this.isVideo)
      this.idleTimer = setTimeout(() => void this.clearArtifactAnalyticsInterval(), IDLE_LIMIT);
  }

  /**
   * Sends one report at a time. The first reply has the id for the next ones; without it, the server would
   * count several visits.
   */
  private report(): Promise<boolean> {
    const sent = this.last.then(() => this.send());
    this.last = sent;
    return sent;
  }

  private async send(isLeavingApp = false): Promise<boolean> {
    if (this.isComplete) return true;
    if (!isLeavingApp) await this.updatePosition();
    const { position, taken, timeSpentInSeconds: time } = this;
    // A paused player may still correct its position a little.
    const isTaken = taken?.time === time && Math.abs(taken.position - position) < 1;
    // Another device may have continued the video since, and its newer position must stay.
    if (this.isVideo && isTaken) return true;
    const before = [...this.positions];
    this.positions.push(position);
    try {
      const { analyticsId, isComplete } = await ArtifactsAPIHelper.trackArtifact({
        moduleId: this.options.moduleId,
        artifactAnalyticsId: this.analyticsId,
        timeSpentInSeconds: Math.max(MIN_SECONDS, time),
        lastPlayedDuration: this.isVideo ? position : 0,
        isLeavingApp,
      });
      this.analyticsId = analyticsId;
      this.isComplete ||= isComplete;
      this.taken = { time, position };
      if (this.isVideo) rememberPosition(this.options.moduleId, before, position);
      this.options.onReport?.();
      return true;
    } catch (failure) {
      logFailure('Content item tracker', failure);
      return false;
    }
  }
}
