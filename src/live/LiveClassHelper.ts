import { AppHelper } from '../core/AppHelper';
import { postJson } from '../core/requests/request';
import { logFailure } from '../models/logFailure';
import type { LearnerModule } from '../models/module/LearnerModule';
import { LiveModuleAttendanceStatus } from '../models/module/moduleTypes';

/** A running live session, as the `liveClass` events announce it. */
export interface LiveSession {
  /** The id of a lesson; that of a module when `isLiveV2`; that of the session itself for `ILT`. */
  liveSessionId: number | string;
  isLiveV2?: boolean;
  /** The id of the class's lesson, when `liveSessionId` is that of its module. */
  lessonId?: number | string;
  /** The id of the live event, when `liveSessionId` is that of its module. */
  eventId?: number | string;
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
    /** Sent on iOS once the question whether to join a class may open. */
    'liveClass:liveModuleStatusIOS': [];
    showLiveClassAvailableAnimation: [isRunning: boolean];
  }
}

/** Listens for the learner's live sessions while somebody is signed in. */
export interface LiveWatcher {
  readonly activeSessions: readonly LiveSession[];
  /** Announces the running sessions again. */
  refresh(): Promise<unknown>;
  clearSessions(): void;
  stop(): void;
  /** Notifies the session's trainer that the learner has submitted an activity. */
  sendActivitySubmissionMessageFromLearner(submission: ActivitySubmission): void;
}

interface ActivitySubmission {
  activityId: number;
  /** The session in which the trainer launched the activity; absent if the learner opened it later. */
  liveSessionId?: number | string;
}

interface Attendance {
  isAttended?: boolean;
  actualSessionDuration?: number;
}

const { ATTENDED, ABSENT } = LiveModuleAttendanceStatus;

let watcher: LiveWatcher | null = null;
let isJoining = false;
/** Changes with each start and stop: a watcher that has loaded too late is stopped at once. */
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
   * Stores in each live module whether the learner attended, and for how long. Calls `callback` at the end,
   * even after a failure; the promise never rejects.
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

  /** Call this when the learner has submitted an activity that a live session has opened. */
  sendActivitySubmissionMessageFromLearner(submission: ActivitySubmission) {
    watcher?.sendActivitySubmissionMessageFromLearner(submission);
  },

  /** The sessions for which the user has said whether to join: the home doesn't ask again when it opens. */
  answered: [] as LiveSession[],

  /** Whether somebody is about to join a session, or in one. */
  getLiveModuleStatus: () => isJoining,
  setLiveModuleStatus(isOpen: boolean) {
    isJoining = isOpen;
  },
};
