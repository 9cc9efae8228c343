import type { SqlDatabase } from '../../platform/sql';
import { AppHelper } from '../AppHelper';
import { ActivityTypes } from '../activityTypes';
import { AppEvents } from '../events/AppEvents';
import { fireRefreshEvents } from '../events/refreshEvents';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { textToBase64 } from '../lib/base64';
import { parseJson } from '../lib/parseJson';
import { readNumber } from '../lib/readValues';
import { showAlert } from '../notices';
import type { AjaxFailure } from '../requests/AjaxCaller';
import { cannotSendNow, isFault, isNo, mayHaveArrived } from '../requests/failures';
import { forgetOwnWrites } from '../requests/ownWrites';
import { requestText } from '../requests/request';
import { refusalOf, throwIfRefused, throwIfStatusFalse } from '../requests/throwIfRefused';
import { PAGE_IN_PLACE } from '../requests/transport';
import { originOf } from '../session/trustedOrigins';
import type { AppUser } from '../session/types';
import { StorageHelper } from '../storage/StorageHelper';
import { fetchAnalyticsId, type Visited } from './fetchAnalyticsId';
import { quizPlace, rememberSentStart, rememberSubmission } from './ownAttempts';
import {
  confirmStart,
  fetchQuizState,
  HANDED_IN,
  isOvertaken,
  type Progress,
  type QuizState,
  readCountBeforeStart,
  storeQuizState,
  UNDER_WAY,
} from './queuedAttempts';
import {
  ownerQuery,
  partnerQuery,
  type QueuedRequest,
  quizOf,
  REPLAY_OPTIONS,
  type RequestContent,
} from './queuedRequest';

interface QueuedAnalytics {
  id: string;
  serviceUrl: string;
  activityType: number;
  activityId: number;
  dataToSave: string;
  /** When it was queued; once it rests, minus the time of the last refusal. */
  updatedOn: number;
}

type Queue = 'PresistSyncData' | 'AnalyticsSyncData';

/** A failing request holds up the queue until it has failed this often: it may go on failing for ever. */
const MAX_BLOCKING_FAILURES = 3;

/** How long usage rests that the server goes on refusing, in milliseconds. */
const REST = 3_600_000;

const REFRESH_DELAY = 2000;

/** Another user may sign in during a replay, and must not send what this one did. */
function isStillSignedIn(user: AppUser): boolean {
  const current = AppHelper.getAppUser();
  const isSame = current?.userName === user.userName && current?.dbPointer === user.dbPointer;
  return isSame && AppHelper.retrieveUserToken() !== '';
}

/** Another organisation's server may know people of the same names. What was done at one is not for the other. */
const isForThisServer = ({ serviceUrl }: Pick<QueuedRequest, 'serviceUrl'>) =>
  AppHelper.isPresentServer(originOf(serviceUrl));

/** The oldest first, by the order of their rows: the phone's clock may have been put back between two. */
async function rowsOf<Row extends QueuedRequest | QueuedAnalytics>(
  database: SqlDatabase,
  { userName, dbPointer }: AppUser,
  queue: Queue,
): Promise<Row[]> {
  const rows = await database.all<Row>(
    `SELECT * FROM ${queue} WHERE userName = ? AND dbPointer = ? ORDER BY rowid`,
    [userName, dbPointer],
  );
  return rows.filter(isForThisServer);
}

/** The activity that a queued request belongs to, such as "quiz 5"; "" when it is unknown. */
function activityOf(row: RequestContent): string {
  const { interactiveVideoId } = parseJson(row.dataToSave) ?? {};
  if (interactiveVideoId) return `video ${interactiveVideoId}`;
  const id = quizOf(row);
  return id ? `quiz ${id}` : '';
}

/** Whether a proxy's page has come in place of the reply. A firm's filter may block a single request for ever. */
const isPage = (failure: unknown) =>
  (failure as Partial<AjaxFailure> | undefined)?.statusText === PAGE_IN_PLACE;

/** Counts one more failure of a queued request, and returns how many there are now. */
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
 * Sends the rows of a queue one after another, the oldest first. A row is deleted only when the server has
 * taken it, or when `isSettled` says that it is no longer needed: so the app can be closed at any moment.
 * Returns false when the other queue cannot be sent now, either.
 */
async function replayQueue<Row extends QueuedRequest | QueuedAnalytics>(
  database: SqlDatabase,
  user: AppUser,
  queue: Queue,
  send: (row: Row) => Promise<boolean>,
  isSettled: (row: Row, isRefused: boolean) => Promise<boolean> = async () => false,
): Promise<boolean> {
  const skipped = new Set<string>();
  for (const row of await rowsOf<Row>(database, user, queue)) {
    if (!isStillSignedIn(user) || !isForThisServer(row)) return false;
    const activity = activityOf(row);
    if (skipped.has(activity)) continue;
    let isDone = false;
    try {
      isDone = await send(row);
    } catch (failure) {
      if (cannotSendNow(failure) && !isPage(failure)) return false;
      // With a page, or from 502 on, the whole service seems down: both queues wait, unless only this request
      // goes on failing.
      const isAway = mayHaveArrived(failure);
      // Later requests may build on this one, so they wait after a server error. They don't wait after a
      // refusal, because the server would refuse this one again each time.
      const isBlocking = isAway || (queue === 'PresistSyncData' && isFault(failure));
      if (isBlocking && (await countFailure(database, row.id)) < MAX_BLOCKING_FAILURES) return !isAway;
      isDone = await isSettled(row, !isBlocking);
    }
    if (!isDone) {
      // Skip the activity's other requests: without a quiz's start, the server would refuse the answers.
      if (activity) skipped.add(activity);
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
      progress.countsBefore.set(String(quizId), await readCountBeforeStart(database, user, row, quizId));
    } else if (await isOvertaken(database, user, row, progress)) progress.overtaken.add(row.id);
    if (!isStillSignedIn(user)) return false;
    if (progress.overtaken.has(row.id)) throw refusalOf(false);
  }
  const reply = await requestText({ serviceUrl, callType, parameterString: dataToSave, ...REPLAY_OPTIONS });
  // Only a quiz needs a clear yes: to an answer within a video, the server may reply with nothing.
  if (!quizId) return true;
  const answer = parseJson(reply);
  throwIfRefused(answer);
  if (answer && dataToSave && isStillSignedIn(user)) {
    rememberSubmission(quizPlace(quizId, ownerQuery(row)), parseJson(dataToSave)!);
  }
  if (answer && !dataToSave) {
    if (isStillSignedIn(user)) rememberSentStart(quizPlace(quizId, ownerQuery(row)));
    const state = await fetchQuizState(quizId, row);
    if (isStillSignedIn(user)) await confirmStart(database, user, row, state, progress, false);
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

/**
 * Whether the activity was completed: "true" or "false". The flag is encrypted, so that nobody can change it
 * on the device; null when it cannot be read.
 */
function readCompletionFlag(analyticsMeta: string): string | null {
  const { KEY, IV } = AppHelper.EncryptionConstants;
  try {
    return StorageHelper.getDecryptedValue(KEY, IV, analyticsMeta).split('+', 1)[0];
  } catch {
    return null;
  }
}

/** If the clock has been put back since, it no longer rests: nobody knows how long it would. */
function isResting({ updatedOn }: QueuedAnalytics): boolean {
  const passed = Date.now() + updatedOn;
  return updatedOn < 0 && passed >= 0 && passed < REST;
}

/** Partners number their activities themselves, so ids can repeat. */
const placeOf = (visited: Visited) =>
  [visited.activityType, visited.activityId, partnerQuery(visited)].join();

/** What can't be read is never sent. */
const isToSend = (row: QueuedAnalytics) =>
  !isResting(row) && readCompletionFlag(parseJson(row.dataToSave)?.analyticsMeta) !== null;

/** The activities with queued usage that doesn't rest. */
async function activitiesToReport(database: SqlDatabase, user: AppUser): Promise<Set<string>> {
  const rows = await rowsOf<QueuedAnalytics>(database, user, 'AnalyticsSyncData');
  return new Set(rows.filter(isToSend).map(placeOf));
}

/**
 * Whether usage of the activity is queued that doesn't rest. With `isTried`, only what newer usage has to wait for: it
 * doesn't for what goes on failing, perhaps for ever.
 */
export async function isUsageLeft(
  database: SqlDatabase,
  user: AppUser,
  visited: Visited,
  isTried: boolean,
): Promise<boolean> {
  const rows = await rowsOf<QueuedAnalytics>(database, user, 'AnalyticsSyncData');
  const older = rows.filter((row) => isToSend(row) && placeOf(row) === placeOf(visited));
  if (older.length === 0 || !isTried) return older.length > 0;
  const failed = await database.all<{ id: string }>('SELECT id FROM FailedReplays WHERE count >= ?', [
    MAX_BLOCKING_FAILURES,
  ]);
  return older.some((row) => !failed.some(({ id }) => id === row.id));
}

async function sendAnalytics(row: QueuedAnalytics, user: AppUser): Promise<boolean> {
  const record = parseJson(row.dataToSave);
  const flag = record ? readCompletionFlag(record.analyticsMeta) : null;
  if (flag === null) return false;
  const analyticsId = await fetchAnalyticsId(row, REPLAY_OPTIONS);
  if (!isStillSignedIn(user) || !isForThisServer(row)) return false;
  if (!analyticsId) throw refusalOf(analyticsId);
  const query = partnerQuery(row);
  const reply = await requestText({
    serviceUrl: AppHelper.getApiUrl(`api/activity/updateAnalytics${query && `?${query}`}`),
    parameterString: JSON.stringify({ ...record, analyticsId }),
    headers: [{ name: 'authToken', value: textToBase64(flag) }],
    ...REPLAY_OPTIONS,
  });
  const answer = parseJson(reply);
  // A bare "false" is no refusal here: it may just say that the activity is not completed yet.
  throwIfStatusFalse(answer);
  if (flag) setTimeout(() => fireRefreshEvents('sentOfflineWork'), REFRESH_DELAY);
  return true;
}

/** The server will never take these answers: deletes the quiz's completion report, and shows an alert. */
async function discardAnswers(
  database: SqlDatabase,
  user: AppUser,
  quizId: number | string,
  answers: RequestContent,
  state: QuizState,
  resumeRecord: unknown,
) {
  for (const row of await rowsOf<QueuedAnalytics>(database, user, 'AnalyticsSyncData')) {
    const isOfQuiz = row.activityType === ActivityTypes.QUIZ && String(row.activityId) === String(quizId);
    if (!isOfQuiz || readCompletionFlag(parseJson(row.dataToSave)?.analyticsMeta) !== 'true') continue;
    await database.run('DELETE FROM AnalyticsSyncData WHERE id = ?', [row.id]);
  }
  await forgetSubmittedQuiz(database, user, quizId);
  await storeQuizState(database, user, quizId, answers, state);
  // If the attempt can still be handed in, the learner goes on with the answers that are on this device.
  if (readNumber(state.participantStatus, 0) === UNDER_WAY && resumeRecord) {
    await database.run(
      'INSERT OR REPLACE INTO quizSavedData (id, userName, dbPointer, quizData, updatedOn) VALUES (?, ?, ?, ?, ?)',
      [quizId, user.userName, user.dbPointer, String(resumeRecord), Date.now()],
    );
  }
  // The module may have remembered the quiz as completed, if the connection was lost before the app knew it.
  forgetOwnWrites();
  showAlert({ message: CurrentLanguage.Language.activity.quiz.offlineAnswersRefused });
  fireRefreshEvents('sentOfflineWork');
  // Refresh an open module: it still shows the quiz as completed.
  AppEvents.fire('refreshAfterQuizV2Complete');
}

/**
 * Whether a queued start or queued answers can be deleted although sending them has failed. After an error,
 * the server may have them all the same. A refusal means that the quiz was begun or handed in on another
 * device, or has ended. But while the state of the quiz is unknown, they stay: a gateway may have refused
 * them. Answers within a video have no such state, so a refusal is enough.
 */
async function isNoLongerNeeded(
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
  const state = await fetchQuizState(quizId, row);
  if (!state || !isStillSignedIn(user)) return false;
  const participantStatus = readNumber(state.participantStatus, 0);
  // A start is taken only while its attempt is under way: "handed in" is said of an earlier one.
  const isTaken = participantStatus === (answers ? HANDED_IN : UNDER_WAY);
  if (isRefused && answers && !isTaken) {
    const resumeRecord = progress.overtaken.has(row.id) ? null : answers.metaData;
    await discardAnswers(database, user, quizId, row, state, resumeRecord);
  }
  const isSettled = isRefused || isTaken;
  if (isSettled && !answers) await confirmStart(database, user, row, state, progress, isRefused);
  return isSettled;
}

/** The activities that still have requests in the queue, in the form "quiz 5". */
export async function unfinishedActivities(database: SqlDatabase, user: AppUser): Promise<Set<string>> {
  const requests = await rowsOf<QueuedRequest>(database, user, 'PresistSyncData');
  return new Set(requests.map(activityOf));
}

/** Whether anything is left to send, or anything of one activity. */
export async function isWorkLeft(
  database: SqlDatabase,
  user: AppUser,
  activityId?: number | string,
): Promise<boolean> {
  const requests = await rowsOf<QueuedRequest>(database, user, 'PresistSyncData');
  const usage = await rowsOf<QueuedAnalytics>(database, user, 'AnalyticsSyncData');
  if (activityId === undefined) return requests.length + usage.length > 0;
  return (
    requests.some((row) => activityOf(row).endsWith(` ${activityId}`)) ||
    usage.some((row) => String(row.activityId) === String(activityId))
  );
}

/**
 * Sends both queues, usage records last: no quiz may count as completed before its answers arrive. Usage doesn't
 * rest while its activity is being opened or has other usage to send: sent later, it would replace what is newer.
 */
export async function replay(
  database: SqlDatabase,
  user: AppUser,
  openedId?: number | string,
): Promise<void> {
  const progress: Progress = { countsBefore: new Map(), overtaken: new Set() };
  const settle = (row: QueuedRequest, isRefused: boolean) =>
    isNoLongerNeeded(database, user, row, isRefused, progress);
  const send = (row: QueuedRequest) => sendRequest(database, user, row, progress);
  if (!(await replayQueue(database, user, 'PresistSyncData', send, settle))) return;
  const unfinished = await unfinishedActivities(database, user);
  const reported = await activitiesToReport(database, user);
  await replayQueue(database, user, 'AnalyticsSyncData', async (row: QueuedAnalytics) => {
    const isQuiz = row.activityType === ActivityTypes.QUIZ;
    const isNeededNow = String(row.activityId) === String(openedId) || reported.has(placeOf(row));
    if (isResting(row) && !isNeededNow) return false;
    if (isQuiz && unfinished.has(`quiz ${row.activityId}`)) return false;
    const isSent = await sendAnalytics(row, user).catch(async (failure) => {
      // A first refusal may pass soon: the server may not know yet what was sent just before.
      const hasReplied = isNo(failure) || isFault(failure);
      const isLasting = hasReplied && (await countFailure(database, row.id)) >= MAX_BLOCKING_FAILURES;
      if (isLasting && isNo(failure)) {
        await database.run('UPDATE AnalyticsSyncData SET updatedOn = ? WHERE id = ?', [-Date.now(), row.id]);
      }
      throw failure;
    });
    if (isSent && isQuiz) await forgetSubmittedQuiz(database, user, row.activityId);
    return isSent;
  });
}
