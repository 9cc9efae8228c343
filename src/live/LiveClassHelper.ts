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
}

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

  /** Whether somebody is about to join a session, or in one. */
  getLiveModuleStatus: () => isJoining,
  setLiveModuleStatus(isOpen: boolean) {
    isJoining = isOpen;
  },
};
