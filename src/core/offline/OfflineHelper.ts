import { files } from '../../platform/files';
import { isDiskFull } from '../../platform/isDiskFull';
import { randomUUID } from '../../platform/random';
import type { SqlDatabase, SqlValue } from '../../platform/sql';
import { AppHelper } from '../AppHelper';
import { AppEvents } from '../events/AppEvents';
import { isWebPage } from '../lib/isWebPage';
import { joinMembers } from '../lib/joinMembers';
import { parseJson } from '../lib/parseJson';
import type { MethodType } from '../requests/AjaxCaller';
import { download } from '../requests/downloads';
import type { AppUser } from '../session/types';
import { getApiMethodByActivityType } from './activityPaths';
import { followRequest } from './directRequests';
import type { Visited } from './fetchAnalyticsId';
import { isOfflineDatabaseOpen } from './offlineDatabase';
import { logOfflineFailure, offlineStore, read, tenant, write } from './offlineStore';
import { pathsOfCopy } from './pathsOfCopy';
import { isBehindQueue, usageListeners } from './queuedUsage';
import { isWorkLeft, isWorkLeftOf, replay } from './replay';
import { forgetSubmittedQuiz, unfinishedActivities } from './replayRequests';
import { replyStore } from './replyStore';
import { readStartedAttempt, rememberStartedAttempt, type StartedAttempt } from './startedAttempts';

declare module '../events/events' {
  interface Events {
    /** A request was added to the offline queue. */
    'offline:queued': [];
  }
}

export interface OfflineModuleRow {
  moduleId: number;
  /** The module with its activities, as JSON. */
  moduleData: string;
  /** A list of `DownloadItem`, as JSON. */
  fileUrls: string;
}

export interface SubmittedQuizRow {
  id: number;
  userName: string;
  participantStatus: number;
  /** The list of answers, as JSON. */
  questionAnswers: string;
}

export interface DownloadItem {
  urls: string[];
  cumulativeFileSize?: number;
  fileNameToSave?: string;
}

type Id = number | string;

/** Adds a row to the offline queue, and notifies the code that sends the queue. */
async function enqueue(sql: string, params: SqlValue[]): Promise<boolean> {
  const isKept = await write(sql, params);
  if (isKept) AppEvents.fire('offline:queued');
  return isKept;
}

/** Runs `work` on the database for the signed-in user. Returns false when it fails. */
async function runForUser(
  work: (database: SqlDatabase, user: AppUser) => Promise<boolean>,
): Promise<boolean> {
  try {
    return await work(await offlineStore.openDb(), AppHelper.getAppUser());
  } catch (error) {
    logOfflineFailure(error);
    return false;
  }
}

/** The first row; null when there is none, undefined when the database cannot be read. */
async function readOne<Row>(sql: string, params: SqlValue[]): Promise<Row | null | undefined> {
  try {
    return (await read<Row>(sql, params))[0] ?? null;
  } catch (error) {
    logOfflineFailure(error);
    return undefined;
  }
}

const asText = (value: unknown): string => {
  if (typeof value === 'string') return value;
  try {
    return JSON.stringify(value) ?? String(value);
  } catch {
    return String(value);
  }
};

/** Deletes downloaded files, except those that belong to a module's copy on this device. */
async function deleteUnlisted(paths: string[]): Promise<void> {
  const user = AppHelper.getAppUser();
  const copies = await OfflineHelper.retrieveModuleDataForUser(user.userName);
  // The paths of copies can only be worked out for the signed-in user.
  if (AppHelper.getAppUser() !== user) return;
  const listed = new Set(copies.flatMap(pathsOfCopy));
  for (const path of paths) if (!listed.has(path)) await files.delete(path);
}

let lastReplay: Promise<void> = Promise.resolve();

/**
 * Stores what learners need without a connection, and queues what has to be sent when it returns. Every write
 * resolves with whether it has worked. All operations fail for users who may not work offline.
 */
export const OfflineHelper = joinMembers(offlineStore, replyStore, {
  /**
   * `module` is the module's record, the record as JSON, or an object with one of these in `moduleData`.
   * Without `fileUrls`, the stored list stays, because deleting the module needs it.
   */
  async persistModuleData(userName: string, module: any, fileUrls?: unknown): Promise<boolean> {
    const record = typeof module === 'string' ? module : (module?.moduleData ?? module);
    const moduleId: Id | undefined =
      (typeof record === 'string' ? parseJson(record) : record)?.moduleId ?? module?.moduleId;
    if (moduleId === undefined || moduleId === null) return false;
    const list = fileUrls || fileUrls === '' ? asText(fileUrls) : null;
    return write(
      `INSERT INTO ModuleDetails (userName, dbPointer, moduleId, moduleData, updatedOn, fileUrls)
       VALUES (?, ?, ?, ?, ?, COALESCE(?, '[]'))
       ON CONFLICT (userName, dbPointer, moduleId)
       DO UPDATE SET moduleData = excluded.moduleData, updatedOn = excluded.updatedOn,
         fileUrls = COALESCE(?, fileUrls)`,
      [userName, tenant(), moduleId, asText(record), Date.now(), list, list],
    );
  },

  retrieveModuleDataForUser: (userName: string): Promise<OfflineModuleRow[]> =>
    read('SELECT moduleId, moduleData, fileUrls FROM ModuleDetails WHERE userName = ? AND dbPointer = ?', [
      userName,
      tenant(),
    ]),

  /** The user's copy of one module: reading all copies takes a long time, because each may be large. */
  async retrieveModuleData(userName: string, moduleId: Id): Promise<OfflineModuleRow | undefined> {
    const rows = await read<OfflineModuleRow>(
      `SELECT moduleId, moduleData, fileUrls FROM ModuleDetails
       WHERE userName = ? AND dbPointer = ? AND moduleId = ?`,
      [userName, tenant(), moduleId],
    );
    return rows[0];
  },

  /** Removes the signed-in user's copy. Other users of this device keep theirs. */
  removeModule: (moduleId: Id): Promise<boolean> =>
    write('DELETE FROM ModuleDetails WHERE userName = ? AND dbPointer = ? AND moduleId = ?', [
      AppHelper.getAppUser()?.userName,
      tenant(),
      moduleId,
    ]),

  persistDataForTimedQuizUser: (
    userName: string,
    quizId: Id,
    dbPointer: string,
    quizData: unknown,
  ): Promise<boolean> =>
    write(
      `INSERT INTO quizSavedData (id, userName, dbPointer, quizData, updatedOn) VALUES (?, ?, ?, ?, ?)
       ON CONFLICT (userName, dbPointer, id)
       DO UPDATE SET quizData = excluded.quizData, updatedOn = excluded.updatedOn`,
      [quizId, userName, dbPointer, asText(quizData), Date.now()],
    ),

  async retrieveDataForTimedQuizUser(
    userName: string,
    quizId: Id,
    dbPointer: string,
  ): Promise<string | null | undefined> {
    const row = await readOne<{ quizData: string }>(
      'SELECT quizData FROM quizSavedData WHERE userName = ? AND id = ? AND dbPointer = ?',
      [userName, quizId, dbPointer],
    );
    return row ? row.quizData : row;
  },

  removeTimedQuizData: (quizId: Id, userName: string, dbPointer: string): Promise<boolean> =>
    write('DELETE FROM quizSavedData WHERE id = ? AND userName = ? AND dbPointer = ?', [
      quizId,
      userName,
      dbPointer,
    ]),

  persistDataForQuizUser: (
    userName: string,
    quizId: Id,
    participantStatus: number,
    questionAnswers: unknown,
  ): Promise<boolean> =>
    write(
      `INSERT INTO quizSubmittedData (id, userName, dbPointer, participantStatus, questionAnswers, updatedOn)
       VALUES (?, ?, ?, ?, ?, ?)
       ON CONFLICT (userName, dbPointer, id) DO UPDATE SET participantStatus = excluded.participantStatus,
         questionAnswers = excluded.questionAnswers, updatedOn = excluded.updatedOn`,
      [quizId, userName, tenant(), participantStatus, asText(questionAnswers), Date.now()],
    ),

  retrieveDataForQuizUser: (userName: string, quizId: Id): Promise<SubmittedQuizRow | null | undefined> =>
    readOne(
      `SELECT id, userName, participantStatus, questionAnswers FROM quizSubmittedData
       WHERE userName = ? AND id = ? AND dbPointer = ?`,
      [userName, quizId, tenant()],
    ),

  /** Forgets the answers that were submitted offline, once the server has sent the state of the quiz. */
  removeDataForQuizUser: (quizId: Id): Promise<boolean> =>
    runForUser(async (database, user) => {
      await forgetSubmittedQuiz(database, user, quizId);
      return true;
    }),

  /** Whether the quiz's start or answers are still queued: then this device knows more than the server. */
  isQuizQueued: (quizId: Id): Promise<boolean> =>
    runForUser(async (database, user) => (await unfinishedActivities(database, user)).has(`quiz ${quizId}`)),

  /**
   * Whether newer usage has to follow what is queued of its activity. Doesn't wait for the database to load: opening
   * the activity has waited for it long enough.
   */
  isBehindQueue: async (visited: Visited & { activityId: Id; analyticsId: number }): Promise<boolean> =>
    isOfflineDatabaseOpen() &&
    runForUser((database, user) =>
      isBehindQueue(database, user, visited, () => OfflineHelper.syncAnalytics(user, visited.activityId)),
    ),

  /** Call this before sending a start: if the reply gets lost, the next try recognises its own start. */
  rememberStart: (quizId: Id, countBefore: number): Promise<boolean> =>
    runForUser(async (database, user) => {
      await rememberStartedAttempt(database, user, quizId, { countBefore, attemptCount: null });
      return true;
    }),

  /** The last attempt at this quiz that was started from this device. */
  async readStartedAttempt(quizId: Id): Promise<StartedAttempt | undefined> {
    try {
      return await readStartedAttempt(await offlineStore.openDb(), AppHelper.getAppUser(), quizId);
    } catch (error) {
      logOfflineFailure(error);
      return undefined;
    }
  },

  /** Whether anything is left to send. */
  hasQueuedWork: (): Promise<boolean> => runForUser(isWorkLeft),

  /** Whether anything is left to send of one activity. */
  hasQueuedWorkOf: (activityId: Id): Promise<boolean> =>
    runForUser((database, user) => isWorkLeftOf(database, user, activityId)),

  /** Queues a request. If this resolves with false, the request is lost and must not be shown as done. */
  persistSyncData: (request: {
    serviceUrl: string;
    userName: string;
    callType: MethodType;
    dataToSave?: string | null;
  }): Promise<boolean> =>
    enqueue(
      `INSERT INTO PresistSyncData (id, serviceUrl, userName, dbPointer, callType, dataToSave, updatedOn)
       VALUES (?, ?, ?, ?, ?, ?, ?)`,
      [
        randomUUID(),
        request.serviceUrl,
        request.userName,
        tenant(),
        request.callType,
        request.dataToSave ?? '',
        Date.now(),
      ],
    ),

  /**
   * Queues the usage of a visit. `onSent` gets the id under which it was sent, if the app still runs then. While
   * `request` sends the same usage directly, the queue leaves it alone.
   */
  persistAnalyticsData(
    record: {
      activityType?: number | string;
      activityId?: Id;
      serviceUrl: string;
      userName: string;
      analyticsId?: Id | null;
      dataToSave: string;
    },
    onSent?: (analyticsId: number) => void,
    request?: Promise<unknown>,
  ): Promise<boolean> {
    const id = randomUUID();
    if (onSent) usageListeners.set(id, onSent);
    const isKept = enqueue(
      `INSERT INTO AnalyticsSyncData
         (id, activityType, activityId, serviceUrl, userName, dbPointer, analyticsId, dataToSave, updatedOn)
       VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)`,
      [
        id,
        record.activityType,
        record.activityId,
        record.serviceUrl,
        record.userName,
        tenant(),
        record.analyticsId,
        record.dataToSave,
        Date.now(),
      ],
    );
    if (request)
      void followRequest(
        id,
        isKept.then(() => request),
      );
    return isKept;
  },

  /**
   * Sends the offline queue. Only one replay runs at a time. The promise resolves when this one has ended,
   * even if requests are left in the queue. Usage of `awaitedId` goes first: somebody waits for this activity.
   */
  syncAnalytics(user: AppUser, awaitedId?: Id): Promise<void> {
    OfflineHelper.setOfflineEnabled(Boolean(user.allowOffline()));
    lastReplay = lastReplay.then(async () => {
      try {
        await replay(await offlineStore.openDb(), user, awaitedId);
      } catch (error) {
        logOfflineFailure(error);
      }
    });
    return lastReplay;
  },

  /**
   * Downloads files for offline use; false as soon as one is missing. Files from an earlier try are kept,
   * unless they are stale. All paths are worked out first, because another user may sign in during the
   * download. `handleFailure` is given the error that has ended the download.
   */
  async downloadFiles(
    items: DownloadItem[],
    isStale = false,
    handleFailure?: (error: unknown) => void,
  ): Promise<boolean> {
    let paths: string[] = [];
    try {
      const wanted = items
        .flatMap((item) => item.urls)
        .map((url) => ({ url, path: AppHelper.getFileBlobFromUrl(url) }));
      paths = wanted.map(({ path }) => path);
      if (wanted.some(({ path }) => !path)) return false;
      for (const { url, path } of wanted) {
        if (!isStale && (await files.exists(path))) continue;
        if (!(await download({ url, path })).ok) return false;
        // A web page in place of the file comes from a proxy, a sign-on page or a Wi-Fi portal. Delete it:
        // otherwise, the next try would keep it.
        const start = await files.readBytes(path, { offset: 0, length: 500 });
        if (isWebPage(String.fromCharCode(...start))) {
          await files.delete(path);
          return false;
        }
      }
      return true;
    } catch (error) {
      logOfflineFailure(error);
      handleFailure?.(error);
      // On a full device, people may not try again. The files that have arrived belong to no copy yet:
      // otherwise, nobody could delete them.
      if (isDiskFull(error)) await deleteUnlisted(paths).catch(logOfflineFailure);
      return false;
    }
  },

  getApiMethodByActivityType,
});
