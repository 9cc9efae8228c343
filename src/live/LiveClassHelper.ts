import { AppHelper } from '../core/AppHelper';
import { postJson } from '../core/requests/request';
import { logFailure } from '../models/logFailure';
import type { LearnerModule } from '../models/module/LearnerModule';
import { LiveModuleAttendanceStatus } from '../models/module/moduleTypes';

/** A live session that is running, as the bus announces it. */
export interface LiveSession {
  /** The id of a lesson; that of a module when `isLiveV2`; that of the session itself for `ILT`. */
  liveSessionId: number | string;
  isLiveV2?: boolean;
  /** Of the class, where the session goes by the id of its module. */
  lessonId?: number | string;
  entityType?: number;
  sessionName?: string;
  isCorporate?: boolean;
}

/** An activity that a teacher opens for the class. */
export interface ActivityLaunch {
  liveSessionId: number | string;
  message: {
    moduleId: number;
    activityData: { activityId: number; activityTypeName: string; name: string };
  };
}

declare module '../core/events/events' {
  interface Events {
    'liveClass:activityLaunch': [launch: ActivityLaunch];
    'liveClass:activityClose': [activity: any];
    'liveClass:started': [sessions: LiveSession[]];
    'liveClass:ended': [sessions: LiveSession[]];
    'liveClass:liveClassAvailable': [isAvailable: boolean];
    /** On iOS: the offer to join may open now. */
    'liveClass:liveModuleStatusIOS': [];
    showLiveClassAvailableAnimation: [isRunning: boolean];
  }
}

/** Listens for the learner's live sessions while somebody is signed in. */
export interface LiveWatcher {
  readonly activeSessions: readonly LiveSession[];
  /** Announces again what is running. */
  refresh(): Promise<unknown>;
  clearSessions(): void;
  stop(): void;
  /** Tells a session's trainer. */
  sendActivitySubmissionMessageFromLearner(submission: ActivitySubmission): void;
}

interface ActivitySubmission {
  activityId: number;
  /** Of the session that launched it; none when the learner opened it later. */
  liveSessionId?: number | string;
}

interface Attendance {
  isAttended?: boolean;
  actualSessionDuration?: number;
}

const { ATTENDED, ABSENT } = LiveModuleAttendanceStatus;

let watcher: LiveWatcher | null = null;
let isJoining = false;
/** Counts starts and ends: a watcher that comes after the next one is not wanted any more. */
let turn = 0;

/** What the rest of the app asks about live sessions. */
export const LiveClassHelper = {
  /** Starts to watch for the sessions of whoever has signed in. */
  async init(): Promise<void> {
    LiveClassHelper.stop();
    const own = turn;
    const { startWatcher } = await import('./signalling/startWatcher');
    const started = await startWatcher();
    if (own === turn) LiveClassHelper.setWatcher(started);
    else started?.stop();
  },
  setWatcher(started: LiveWatcher | null) {
    watcher?.stop();
    watcher = started;
  },
  stop() {
    turn += 1;
    LiveClassHelper.answered = [];
    LiveClassHelper.setWatcher(null);
  },
  clearLiveSessions() {
    watcher?.clearSessions();
  },
  refresh: async (): Promise<void> => {
    await watcher?.refresh();
  },
  getAllActiveSessions: (): LiveSession[] => [...(watcher?.activeSessions ?? [])],
  checkIfCurrentModuleInActiveSessions: (id: number | string) =>
    LiveClassHelper.getAllActiveSessions().some(({ liveSessionId }) => liveSessionId === id),

  /**
   * Notes on each live module whether the learner was there, and for how long. Then, and also when that cannot be
   * found out, the caller goes on: with `callback`, or by awaiting the promise, which never rejects.
   */
  async fetchLiveSessionDetails(
    modules: LearnerModule[],
    callback: (nothing?: null) => void = () => {},
  ): Promise<void> {
    if (modules.length === 0) {
      callback(null);
      return;
    }
    try {
      const serviceUrl = AppHelper.getApiUrl('api/module/getLearnerAttendanceStatus');
      const asked = modules.map(({ moduleId, lessonId }) => ({ moduleId, lessonId }));
      const reply = await postJson<(Attendance | null)[] | null>(serviceUrl, asked);
      for (const [index, module] of modules.entries()) {
        const attendance = reply?.[index];
        if (!attendance) continue;
        module.setLiveModuleAttendanceStatus(attendance.isAttended ? ATTENDED : ABSENT);
        module.setActualSessionDuration(attendance);
      }
    } catch (failure) {
      logFailure('LiveClassHelper', failure);
    }
    callback();
  },

  /** The learner has handed in an activity that a live session has opened. */
  sendActivitySubmissionMessageFromLearner(submission: ActivitySubmission) {
    watcher?.sendActivitySubmissionMessageFromLearner(submission);
  },

  /** Somebody has said whether to join these: they are not asked again whenever the home is built anew. */
  answered: [] as LiveSession[],

  /** Whether somebody is about to join a session, or in one. */
  getLiveModuleStatus: () => isJoining,
  setLiveModuleStatus(isOpen: boolean) {
    isJoining = isOpen;
  },
};
