import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { isSamePerson } from '../../core/session/session';
import { type AppStateName, appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { network } from '../../platform/network';
import { ActiveTime } from './ActiveTime';
import { deliverUsage } from './deliverUsage';
import type { QueuedAnswer } from './queueUsage';
import { type ActivityUsage, completionFlag, usageRecord } from './usageRecord';

export type { ActivityUsage };

export interface AnalyticsTrackerOptions {
  /** Called at the start of every save. */
  updateCurrentUsageAnalytics: () => Promise<ActivityUsage> | ActivityUsage;
  /**
   * Saves the learner's answers before the closing save: only then is it known whether they were handed in,
   * which completes the activity. Rejects if that doesn't work.
   */
  keepAnswers?: () => Promise<unknown>;
  /** Called once the usage has reached the server or the offline queue. */
  onSaved?: (usage: ActivityUsage) => void;
  /** From the activity's details. */
  analyticsId: number;
  /** The language variant that is open. Without it and its type, a record queued offline could not be sent later. */
  activityId: number;
  activityType: number;
  isHostedModule?: boolean;
  moduleId?: number;
  /** Measures and sends the time for which the activity was in use. */
  isActualTimeSpent?: boolean;
  /** Measures the time in an external browser instead of the time in the app. */
  browserMode?: boolean;
  ignoreResumeOnForeground?: boolean;
  neverResume?: boolean;
  /** Only the queue names the module then: the server gets the usage without it. */
  isSentWithoutModule?: boolean;
}

const SAVE_INTERVAL = 120_000;
const JOURNEY_DELAY = 500;

const isQueued = (answer: unknown): answer is QueuedAnswer =>
  (answer as Partial<QueuedAnswer> | null)?.persistedOffline === true;

const sentPart = (usage: ActivityUsage) => JSON.stringify([usage.metaData, completionFlag(usage)]);

function notifyLists(isCompleted: boolean, wasQueued: boolean) {
  if (wasQueued) {
    fireRefreshEvents('queuedProgress');
    if (isCompleted) AppEvents.fire('onActivityConsumed');
  } else if (!isCompleted) {
    fireRefreshEvents('savedProgress');
    setTimeout(() => fireRefreshEvents('movedOnInJourney'), JOURNEY_DELAY);
  } else {
    fireRefreshEvents('completedActivity');
  }
}

/**
 * Records how one open activity is used. Saves every two minutes, when the app is left or the connection
 * changes, and with `stopTracking` when the activity is left.
 */
export class AnalyticsTracker {
  analyticsId: number;
  neverResume: boolean;

  private readonly options: AnalyticsTrackerOptions;
  /**
   * Whether `analyticsId` is that of this visit. An activity that opens offline has the details of an earlier one, and
   * gets an id of its own when its queued usage is sent.
   */
  private hasOwnId = AppHelper.getOnlineStatus();
  private readonly user = AppHelper.getAppUser();
  private readonly activeTime = new ActiveTime();
  private readonly browserTime = new ActiveTime();
  /** Milliseconds that closing saves have sent, or are sending. */
  private reportedTime = 0;
  /** What the last save has sent, or is sending; empty after a failure. */
  private savedUsage = '';
  private appState = appState.current();
  /** Saves that the closing save has to wait for. */
  private readonly savesUnderWay = new Set<Promise<unknown>>();
  private timer: ReturnType<typeof setInterval> | undefined;
  private stopListening: (() => void)[] = [];

  constructor(options: AnalyticsTrackerOptions) {
    this.options = options;
    this.analyticsId = options.analyticsId;
    this.neverResume = options.neverResume ?? false;
    if (options.isActualTimeSpent && !options.browserMode) this.enableActualTimeSpentTracking();
  }

  get isAnalyticsSavingInProgress() {
    return this.savesUnderWay.size > 0;
  }

  /** Starts the automatic saves. */
  setControlTimeout() {
    this.clearControlTimeout();
    this.listenToApp();
    this.timer = setInterval(() => this.saveQuietly(), SAVE_INTERVAL);
  }
  clearControlTimeout() {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  /**
   * Waits for saves under way, then sends the closing save. Rejects if that fails or the answers could not be
   * saved; it can then be called again.
   */
  async stopTracking(): Promise<void> {
    const { keepAnswers } = this.options;
    const [answers] = await Promise.allSettled([keepAnswers?.()]);
    this.clearControlTimeout();
    this.stopActualTimeSpentTracking();
    await Promise.allSettled(this.savesUnderWay);
    await this.saveCurrentUsageAnalytics(true);
    if (answers.status === 'rejected') throw answers.reason;
  }

  async saveCurrentUsageAnalytics(closing = false, isLeavingApp = false): Promise<void> {
    const usage = await this.options.updateCurrentUsageAnalytics();
    await this.saveData(usage, closing, isLeavingApp);
  }

  async saveData(usage: ActivityUsage, closing = false, isLeavingApp = false): Promise<unknown> {
    // The last save may start so late that somebody else has signed in.
    if (!isSamePerson(this.user, AppHelper.getAppUser())) return null;
    const { activityId, activityType, moduleId, isHostedModule, isSentWithoutModule } = this.options;
    const { isActualTimeSpent, browserMode } = this.options;
    const unreported = this.readUnreportedTime();
    const timeSpent = browserMode ? unreported || null : unreported;
    const record = usageRecord(usage, {
      analyticsId: this.analyticsId,
      closingActivity: closing,
      actualTimeSpent: isActualTimeSpent ? timeSpent : undefined,
    });
    const delivery = deliverUsage({
      activityId,
      activityType,
      moduleId,
      isHostedModule,
      isSentWithoutModule,
      record,
      flag: completionFlag(usage),
      hasOwnId: this.hasOwnId,
      isPageClosing: isLeavingApp && deviceInfo.isBrowser,
      // The closing save needn't wait for a save that is already queued: it has to be on the device before
      // somebody ends the app.
      onQueued: () => this.savesUnderWay.delete(delivery),
      onSentFromQueue: (analyticsId) => {
        this.analyticsId = analyticsId;
        this.hasOwnId = true;
      },
    });
    this.savesUnderWay.add(delivery);
    // Count the time as reported before the reply arrives: if the learner leaves the app again before then,
    // the next closing save must not repeat it.
    if (closing) this.reportedTime += unreported;
    this.savedUsage = sentPart(usage);
    let answer: unknown;
    try {
      answer = await delivery;
    } catch (failure) {
      if (closing) this.reportedTime -= unreported;
      this.savedUsage = '';
      throw failure;
    } finally {
      this.savesUnderWay.delete(delivery);
    }
    const wasQueued = isQueued(answer);
    this.options.onSaved?.(usage);
    notifyLists(usage.markComplete === true, wasQueued);
    return answer;
  }

  pauseActualTime() {
    this.activeTime.pause();
  }
  resumeActualTime() {
    if (this.options.isActualTimeSpent && !this.options.browserMode && !this.neverResume) {
      this.activeTime.resume();
    }
  }
  /** Milliseconds; 0 where the time in the app is not measured. */
  getCurrentTotalActiveTime(): number {
    return this.activeTime.read();
  }
  enableActualTimeSpentTracking() {
    this.resumeActualTime();
    this.listenToApp();
  }
  stopActualTimeSpentTracking() {
    for (const stop of this.stopListening.splice(0)) stop();
    this.pauseActualTime();
  }

  startBrowserTimer() {
    if (this.options.browserMode) this.browserTime.resume();
  }
  stopBrowserTimer() {
    this.browserTime.pause();
  }
  /** Milliseconds, null when there were none. */
  getBrowserTimeSpent(): number | null {
    return this.browserTime.read() || null;
  }

  handleActualAppStateChange(next: AppStateName) {
    const wasActive = this.appState === 'active';
    const wasInBackground = this.appState === 'background';
    this.appState = next;
    if (next !== 'active') this.pauseActualTime();
    else if (!wasActive && !this.options.ignoreResumeOnForeground) this.resumeActualTime();
    // The system may end the app in the background, so this may be the last save.
    if (next === 'background' && !wasInBackground && this.timer) {
      this.saveQuietly(this.saveCurrentUsageAnalytics(true, true));
    }
  }

  private listenToApp() {
    if (this.stopListening.length > 0) return;
    let wasConnected: boolean | undefined;
    const sessionEnd = AppHelper.getSessionEnd();
    // After a logout, the closing save may wait forever for a reply: so the regular saves end here.
    const end = () => {
      this.clearControlTimeout();
      this.stopActualTimeSpentTracking();
    };
    sessionEnd.addEventListener('abort', end);
    this.stopListening = [
      () => sessionEnd.removeEventListener('abort', end),
      appState.subscribe((next) => this.handleActualAppStateChange(next)),
      network.subscribe(({ isConnected }) => {
        const hasChanged = wasConnected !== undefined && isConnected !== wasConnected;
        wasConnected = isConnected;
        if (hasChanged && this.timer) this.saveQuietly();
      }),
    ];
  }

  private readUnreportedTime(): number {
    return (this.options.browserMode ? this.browserTime : this.activeTime).read() - this.reportedTime;
  }

  /** A browser's tab may stay hidden for days, so it then sends only what is new. */
  private async saveIfNew() {
    const usage = await this.options.updateCurrentUsageAnalytics();
    const isSaved = appState.current() === 'background' && this.savedUsage === sentPart(usage);
    // Less than a millisecond is a rounding error. If more is left, a closing save has failed: repeat it.
    if (isSaved && this.readUnreportedTime() < 1) return;
    await this.saveData(usage, isSaved);
  }

  /** Ignores a failure, because the next save sends the same usage and more. */
  private saveQuietly(save = this.saveIfNew()) {
    save.catch(() => undefined);
  }
}
