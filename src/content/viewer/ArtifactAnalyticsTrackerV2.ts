import { steadyTime } from '../../core/dates/measuredTime';
import { logFailure } from '../../models/logFailure';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { deviceInfo } from '../../platform/device';
import { ArtifactsAPIHelper } from './ArtifactsAPIHelper';

interface TrackerOptions {
  moduleId: number | string;
  artifactType: unknown;
  /** Where the learner stopped last time, in seconds. */
  lastPlayedDuration?: number;
  /** Of a film; it may be gone already, or never answer. */
  getPosition?: () => Promise<number> | undefined;
  /** Each time the server has taken a report. */
  onReport?: () => void;
}

const REPORT_INTERVAL = 120_000;
const IDLE_LIMIT = 120_000;
const POSITION_LIMIT = 1000;
const LEAST_SECONDS = 10;

/** Counts the time spent on one content item, and reports it until the server calls the item complete. */
export class ArtifactAnalyticsTrackerV2 {
  private analyticsId = 0;
  private isComplete = false;
  private isPaused: boolean;
  private closedSeconds = 0;
  private segmentStart = steadyTime();
  private position: number;
  private hasRestarted = false;
  private reportTimer: ReturnType<typeof setInterval> | undefined;
  private idleTimer: ReturnType<typeof setTimeout> | undefined;
  private last: Promise<unknown> = Promise.resolve();
  private readonly isFilm: boolean;

  /** The time of an article runs at once, that of films and podcasts once they play. */
  constructor(private readonly options: TrackerOptions) {
    this.isFilm = options.artifactType === ArtifactModule.ArtifactType.VIDEO;
    this.isPaused = this.isFilm || options.artifactType === ArtifactModule.ArtifactType.PODCAST;
    this.position = options.lastPlayedDuration ?? 0;
  }

  /** Of this visit. */
  get timeSpentInSeconds(): number {
    const running = this.isPaused ? 0 : Math.floor((steadyTime() - this.segmentStart) / 1000);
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

  /** Sends a report. False when the server has not taken it. */
  startTrackingArtifact(): Promise<boolean> {
    if (!this.isPaused) this.setTimers();
    return this.report();
  }

  /** The learner has moved the page. */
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

  /** Resolves with whether the server has taken the last report. */
  endTracking(): Promise<boolean> {
    this.closedSeconds = this.timeSpentInSeconds;
    this.isPaused = true;
    return this.clearArtifactAnalyticsInterval();
  }

  resumeTracking() {
    this.setTimers();
    if (!this.isPaused) return;
    this.isPaused = false;
    this.segmentStart = steadyTime();
    if (!this.hasInitialAnalyticsBeenCreated) void this.report();
  }

  /** The last report for now. */
  clearArtifactAnalyticsInterval(): Promise<boolean> {
    clearInterval(this.reportTimer);
    clearTimeout(this.idleTimer);
    return this.report();
  }

  /**
   * The browser's page is out of sight, and may be closed: what is read or heard stops there, a film may play on.
   * Without the visit's id, this report would open a second one.
   */
  leaveApp() {
    if (!deviceInfo.isBrowser || this.isPaused || !this.hasInitialAnalyticsBeenCreated) return;
    if (!this.isFilm) {
      this.closedSeconds = this.timeSpentInSeconds;
      this.isPaused = true;
      clearInterval(this.reportTimer);
      clearTimeout(this.idleTimer);
    }
    this.last = Promise.all([this.last, this.send(true)]);
  }

  /** Keeps the place in the film for a time when its player is gone. */
  async notePosition() {
    if (!this.isFilm) return;
    const asked = this.options.getPosition?.();
    if (!asked) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const limit = new Promise<number>((resolve) => {
      timer = setTimeout(() => resolve(0), POSITION_LIMIT);
    });
    // A player says 0 as long as it knows nothing.
    this.position = (await Promise.race([asked, limit]).catch(() => 0)) || this.position;
    clearTimeout(timer);
  }

  private setTimers() {
    clearInterval(this.reportTimer);
    this.reportTimer = setInterval(() => this.report(), REPORT_INTERVAL);
    this.setInActiveTimeoutTracker();
  }

  /** Nobody scrolls in a film. */
  private setInActiveTimeoutTracker() {
    clearTimeout(this.idleTimer);
    if (!this.isFilm)
      this.idleTimer = setTimeout(() => void this.clearArtifactAnalyticsInterval(), IDLE_LIMIT);
  }

  /** One after another: the first brings the id that the others carry, or one visit would count as several. */
  private report(): Promise<boolean> {
    const sent = this.last.then(() => this.send());
    this.last = sent;
    return sent;
  }

  private async send(isLeavingApp = false): Promise<boolean> {
    if (this.isComplete) return true;
    if (!isLeavingApp) await this.notePosition();
    try {
      const { analyticsId, isComplete } = await ArtifactsAPIHelper.trackArtifact({
        moduleId: this.options.moduleId,
        artifactAnalyticsId: this.analyticsId,
        timeSpentInSeconds: Math.max(LEAST_SECONDS, this.timeSpentInSeconds),
        lastPlayedDuration: this.isFilm ? this.position : 0,
        isLeavingApp,
      });
      this.analyticsId = analyticsId;
      this.isComplete ||= isComplete;
      this.options.onReport?.();
      return true;
    } catch (failure) {
      logFailure('Content item tracker', failure);
      return false;
    }
  }
}
