import { AppHelper } from '../core/AppHelper';
import { postJson } from '../core/requests/request';
import { logFailure } from '../models/logFailure';
import { LearnerModule } from '../models/module/LearnerModule';

/** A live session that is running, as the bus announces it. */
export interface LiveSession {
  /** The id of a lesson; that of a module when `isLiveV2`; that of the session itself for `ILT`. */
  liveSessionId: number | string;
  isLiveV2?: boolean;
  entityType?: number;
  sessionName?: string;
  [field: string]: any;
}

declare module '../core/events/events' {
  interface Events {
    'liveClass:started': [sessions: LiveSession[]];
    'liveClass:ended': [sessions: LiveSession[]];
    'liveClass:liveClassAvailable': [isAvailable: boolean];
    /** On iOS: the offer to join may open now. */
    'liveClass:liveModuleStatusIOS': [];
    showLiveClassAvailableAnimation: [isRunning: boolean];
  }
}

/** Listens for the learner's live sessions while somebody is signed in. */
interface LiveWatcher {
  readonly activeSessions: readonly LiveSession[];
  /** Announces again what is running. */
  refresh(): Promise<unknown>;
  /** Tells a session's trainer. */
  sendActivitySubmissionMessageFromLearner?(submission: ActivitySubmission): void;
}

interface ActivitySubmission {
  activityId: number;
  liveSessionId: number | string;
}

interface Attendance {
  isAttended?: boolean;
  actualSessionDuration?: number;
}

const { ATTENDED, ABSENT } = LearnerModule.LiveModuleAttendanceStatus;

let watcher: LiveWatcher | null = null;
let isJoining = false;

/** What the rest of the app asks about live sessions. */
export const LiveClassHelper = {
  setWatcher(started: LiveWatcher | null) {
    watcher = started;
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
    watcher?.sendActivitySubmissionMessageFromLearner?.(submission);
  },

  /** Whether somebody is about to join a session, or in one. */
  getLiveModuleStatus: () => isJoining,
  setLiveModuleStatus(isOpen: boolean) {
    isJoining = isOpen;
  },
};
