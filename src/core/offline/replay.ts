import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import type { SqlDatabase } from '../../platform/sql';
import { AppHelper } from '../AppHelper';
import { ActivityTypes } from '../activityTypes';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { textToBase64 } from '../lib/base64';
import { parseJson } from '../lib/parseJson';
import { readNumber } from '../lib/readValues';
import { showAlert } from '../notices';
import type { AjaxFailure } from '../requests/AjaxCaller';
import { refusalOf, refuseFailed, refuseNo } from '../requests/refuseNo';
import { getJson, requestText } from '../requests/request';
import { HTTP_STATUS_CODES } from '../requests/statusCodes';
import type { AppUser } from '../session/types';
import { StorageHelper } from '../storage/StorageHelper';
import { getApiMethodByActivityType } from './activityPaths';
import {
  askForState,
  HANDED_IN,
  isOvertaken,
  keepState,
  type Progress,
  type QuizState,
  readCountBeforeStart,
  settleStart,
  UNDER_WAY,
} from './queuedAttempts';
import { OWN_WAY, type QueuedRequest, quizOf, type Sent } from './queuedRequest';

interface QueuedAnalytics {
  id: string;
  serviceUrl: string;
  activityType: number;
  activityId: number;
  dataToSave: string;
}

type Queue = 'PresistSyncData' | 'AnalyticsSyncData';

const { UNAUTHORIZED, REQUEST_TIMEOUT, TOO_MANY_REQUESTS, INTERNAL_SERVER_ERROR, BAD_GATEWAY } =
  HTTP_STATUS_CODES;
const NOT_NOW: number[] = [UNAUTHORIZED, REQUEST_TIMEOUT, TOO_MANY_REQUESTS];

/** Nothing gets through: there was no answer, or the session has ended. */
const isCutOff = (status = 0) => status === 0 || NOT_NOW.includes(status);

/** So often a request holds up those after it. What still fails then may do so for ever. */
const PATIENCE = 3;

const REFRESH_DELAY = 2000;

/** What one user did must never be sent with the session of the next one. */
function isStillSignedIn(user: AppUser): boolean {
  const current = AppHelper.getAppUser();
  const isSame = current?.userName === user.userName && current?.dbPointer === user.dbPointer;
  return isSame && AppHelper.retrieveUserToken() !== '';
}

const rowsOf = <Row>(database: SqlDatabase, { userName, dbPointer }: AppUser, queue: Queue) =>
  database.all<Row>(`SELECT * FROM ${queue} WHERE userName = ? AND dbPointer = ? ORDER BY updatedOn, rowid`, [
    userName,
    dbPointer,
  ]);

/** Where a queued request was made; "" when that is not known. */
function activityOf(row: Sent): string {
  const { interactiveVideoId } = parseJson(row.dataToSave) ?? {};
  if (interactiveVideoId) return `video ${interactiveVideoId}`;
  const id = quizOf(row);
  return id ? `quiz ${id}` : '';
}

/** How often this one has failed by now. */
async function countFailure(database: SqlDatabase, id: string): Promise<number> {
  await database.run(
    'INSERT INTO FailedReplays (id, count) VALUES (?, 1) ON CONFLICT (id) DO UPDATE SET count = count + 1',
    [id],
  );
  const [failed] = await database.all<{ count: number }>('SELECT count FROM FailedReplays WHERE id = ?', [
    id,
  ]);
  return failed.count;
}

/**
 * Sends a queue's rows one after another, oldest first. A row goes only once the server has taken it, so that
 * the app may end at any moment, or once it `isSettled` without that. False when nothing else can be sent either.
 */
async function replayQueue<Row extends QueuedRequest | QueuedAnalytics>(
  database: SqlDatabase,
  user: AppUser,
  queue: Queue,
  send: (row: Row) => Promise<boolean>,
  isSettled: (row: Row, isRefused: boolean) => Promise<boolean> = async () => false,
): Promise<boolean> {
  const held = new Set<string>();
  for (const row of await rowsOf<Row>(database, user, queue)) {
    if (!isStillSignedIn(user)) return false;
    const activity = activityOf(row);
    if (held.has(activity)) continue;
    let isSent = false;
    try {
      isSent = await send(row);
    } catch (failure) {
      const status = (failure as AjaxFailure)?.status;
      if (isCutOff(status)) return false;
      // The service is away for all, unless it goes on failing for this one alone.
      const isAway = status >= BAD_GATEWAY;
      // A request may build on the one before it; one that is refused will always be, and holds up nothing.
      if (isAway || (queue === 'PresistSyncData' && status >= INTERNAL_SERVER_ERROR)) {
        if ((await countFailure(database, row.id)) < PATIENCE) return !isAway;
        isSent = await isSettled(row, false);
        if (activity && !isSent) held.add(activity);
      } else isSent = await isSettled(row, true);
    }
    if (!isSent) {
      // The answers would be refused while their quiz has not begun.
      if (quizOf(row)) held.add(activity);
      continue;
    }
    await database.run(`DELETE FROM ${queue} WHERE id = ?`, [row.id]);
    for (const table of ['FailedReplays', 'CountsBeforeStart']) {
      await database.run(`DELETE FROM ${table} WHERE id = ?`, [row.id]);
    }
  }
  return true;
}

async function sendRequest(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  progress: Progress,
): Promise<boolean> {
  const { serviceUrl, callType, dataToSave } = row;
  const quizId = quizOf(row);
  if (quizId) {
    if (!dataToSave) {
      progress.counts.set(String(quizId), await readCountBeforeStart(database, user, row, quizId));
    } else if (await isOvertaken(database, user, row, progress)) progress.overtaken.add(row.id);
    if (!isStillSignedIn(user)) return false;
    if (progress.overtaken.has(row.id)) throw refusalOf(false);
  }
  const reply = await requestText({ serviceUrl, callType, parameterString: dataToSave, ...OWN_WAY });
  // An answer within a film may be answered with nothing.
  if (!quizId) return true;
  const answer = parseJson(reply);
  refuseNo(answer);
  if (answer && !dataToSave) {
    const state = await askForState(quizId, row);
    if (isStillSignedIn(user)) await settleStart(database, user, row, state, progress, false);
  }
  return Boolean(answer);
}

export const forgetSubmittedQuiz = (
  database: SqlDatabase,
  { userName, dbPointer }: AppUser,
  quizId: number | string,
) =>
  database.run('DELETE FROM quizSubmittedData WHERE id = ? AND userName = ? AND dbPointer = ?', [
    quizId,
    userName,
    dbPointer,
  ]);

/** "true" or "false", guarded against change on the device; nothing when it was changed all the same. */
function readCompletionFlag(analyticsMeta: string): string | null {
  const { KEY, IV } = AppHelper.EncryptionConstants;
  try {
    return StorageHelper.getDecryptedValue(KEY, IV, analyticsMeta).split('+', 1)[0];
  } catch {
    return null;
  }
}

async function sendAnalytics(row: QueuedAnalytics, user: AppUser): Promise<boolean> {
  const record = parseJson(row.dataToSave);
  const flag = record ? readCompletionFlag(record.analyticsMeta) : null;
  if (flag === null) return false;
  const details = await getJson(
    AppHelper.getApiUrl(getApiMethodByActivityType(row.activityType, row.activityId)),
    OWN_WAY,
  );
  if (!details?.analyticsId || !isStillSignedIn(user)) return false;
  const reply = await requestText({
    serviceUrl: AppHelper.getApiUrl('api/activity/updateAnalytics'),
    parameterString: JSON.stringify({ ...record, analyticsId: details.analyticsId }),
    headers: [{ name: 'authToken', value: textToBase64(flag) }],
    ...OWN_WAY,
  });
  const answer = parseJson(reply);
  // A bare "false" may only say that the activity is not completed yet.
  refuseFailed(answer);
  if (flag) setTimeout(() => fireRefreshEvents('sentOfflineWork'), REFRESH_DELAY);
  return true;
}

/** Nobody will take these answers any more: what tells of them goes, too, and the learner hears of it. */
async function giveUpAnswers(
  database: SqlDatabase,
  user: AppUser,
  quizId: number | string,
  answers: Sent,
  state: QuizState,
  resumeRecord: unknown,
) {
  for (const row of await rowsOf<QueuedAnalytics>(database, user, 'AnalyticsSyncData')) {
    const isOfQuiz = row.activityType === ActivityTypes.QUIZ && String(row.activityId) === String(quizId);
    if (!isOfQuiz || readCompletionFlag(parseJson(row.dataToSave)?.analyticsMeta) !== 'true') continue;
    await database.run('DELETE FROM AnalyticsSyncData WHERE id = ?', [row.id]);
  }
  await forgetSubmittedQuiz(database, user, quizId);
  await keepState(database, user, quizId, answers, state);
  // Who can still answer goes on from there.
  if (readNumber(state.participantStatus, 0) === UNDER_WAY && resumeRecord) {
    await database.run(
      'INSERT OR REPLACE INTO quizSavedData (id, userName, dbPointer, quizData, updatedOn) VALUES (?, ?, ?, ?, ?)',
      [quizId, user.userName, user.dbPointer, String(resumeRecord), Date.now()],
    );
  }
  showAlert({ message: CurrentLanguage.Language.activity.quiz.offlineAnswersRefused });
  fireRefreshEvents('sentOfflineWork');
  // An open module calls it completed.
  AppEvents.fire('refreshAfterQuizV2Complete');
}

/**
 * Whether a start or answers have no use any more. The server may have them in spite of its failures; what it refuses
 * was begun or handed in elsewhere, or has ended. While its state is not known, it may be a gateway that refuses. A film
 * has no such state, and its answers decide nothing: they go at once.
 */
async function isOutdated(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  isRefused: boolean,
  progress: Progress,
): Promise<boolean> {
  const answers = parseJson(row.dataToSave);
  if (answers?.interactiveVideoId) return isRefused;
  const quizId = quizOf(row);
  if (!quizId) return false;
  const state = await askForState(quizId, row);
  if (!state || !isStillSignedIn(user)) return false;
  const participantStatus = readNumber(state.participantStatus, 0);
  const isTaken = participantStatus === HANDED_IN || (!answers && participantStatus === UNDER_WAY);
  if (isRefused && answers && !isTaken) {
    const resumeRecord = progress.overtaken.has(row.id) ? null : answers.metaData;
    await giveUpAnswers(database, user, quizId, row, state, resumeRecord);
  }
  const isSettled = isRefused || isTaken;
  if (isSettled && !answers) await settleStart(database, user, row, state, progress, isRefused);
  return isSettled;
}

/** The activities of which the server has still to take something. */
export async function unfinishedActivities(database: SqlDatabase, user: AppUser): Promise<Set<string>> {
  const requests = await rowsOf<QueuedRequest>(database, user, 'PresistSyncData');
  return new Set(requests.map(activityOf));
}

/** Whether anything is still to be sent. */
export async function isWorkLeft(database: SqlDatabase, user: AppUser): Promise<boolean> {
  const queues = ['PresistSyncData', 'AnalyticsSyncData'] as const;
  const rows = await Promise.all(queues.map((queue) => rowsOf(database, user, queue)));
  return rows.flat().length > 0;
}

/** First what the user did, then how long it took: a quiz must not count as complete before its answers arrive. */
export async function replay(database: SqlDatabase, user: AppUser): Promise<void> {
  const progress: Progress = { counts: new Map(), overtaken: new Set() };
  const settle = (row: QueuedRequest, isRefused: boolean) =>
    isOutdated(database, user, row, isRefused, progress);
  const send = (row: QueuedRequest) => sendRequest(database, user, row, progress);
  if (!(await replayQueue(database, user, 'PresistSyncData', send, settle))) return;
  const unfinished = await unfinishedActivities(database, user);
  await replayQueue(database, user, 'AnalyticsSyncData', async (row: QueuedAnalytics) => {
    const isQuiz = row.activityType === ActivityTypes.QUIZ;
    if (isQuiz && unfinished.has(`quiz ${row.activityId}`)) return false;
    const isSent = await sendAnalytics(row, user);
    if (isSent && isQuiz) await forgetSubmittedQuiz(database, user, row.activityId);
    return isSent;
  });
}
