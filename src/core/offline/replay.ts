import type { SqlDatabase } from '../../platform/sql';
import { AppHelper } from '../AppHelper';
import { ActivityTypes } from '../activityTypes';
import { AppEvents } from '../events/AppEvents';
import { textToBase64 } from '../lib/base64';
import { parseJson } from '../lib/parseJson';
import type { AjaxFailure, MethodType } from '../requests/AjaxCaller';
import { getJson, requestText } from '../requests/request';
import { HTTP_STATUS_CODES } from '../requests/statusCodes';
import type { AppUser } from '../session/types';
import { StorageHelper } from '../storage/StorageHelper';
import { getApiMethodByActivityType } from './activityPaths';

interface QueuedRequest {
  id: string;
  serviceUrl: string;
  callType: MethodType;
  dataToSave: string;
}

interface QueuedAnalytics {
  id: string;
  activityType: number;
  activityId: number;
  dataToSave: string;
}

type Queue = 'PresistSyncData' | 'AnalyticsSyncData';

const { UNAUTHORIZED, REQUEST_TIMEOUT, TOO_MANY_REQUESTS, INTERNAL_SERVER_ERROR, BAD_GATEWAY } =
  HTTP_STATUS_CODES;
const NOT_NOW: number[] = [UNAUTHORIZED, REQUEST_TIMEOUT, TOO_MANY_REQUESTS];

/** Nothing gets through: there was no answer, the session has ended or the service is away. */
const isCutOff = (status = 0) => status === 0 || NOT_NOW.includes(status) || status >= BAD_GATEWAY;

const REFRESH_DELAY = 2000;
const REFRESH_EVENTS = [
  'refreshSkillInfo',
  'refreshJourneyModules',
  'fullscreenRefreshJourneyModules',
  'refreshTodo',
  'refreshClassroomActivities',
  'refreshLearningProgressWidget',
] as const;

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

/**
 * Sends a queue's rows one after another, oldest first. A row goes only once the server has taken it, so that
 * the app may end at any moment. False when nothing else can be sent either.
 */
async function replayQueue<Row extends { id: string }>(
  database: SqlDatabase,
  user: AppUser,
  queue: Queue,
  send: (row: Row) => Promise<boolean>,
): Promise<boolean> {
  for (const row of await rowsOf<Row>(database, user, queue)) {
    if (!isStillSignedIn(user)) return false;
    let isSent = false;
    try {
      isSent = await send(row);
    } catch (failure) {
      const status = (failure as AjaxFailure)?.status;
      if (isCutOff(status)) return false;
      // A request may build on the one before it; one that is refused will always be, and holds up nothing.
      if (queue === 'PresistSyncData' && status >= INTERNAL_SERVER_ERROR) return true;
    }
    if (isSent) await database.run(`DELETE FROM ${queue} WHERE id = ?`, [row.id]);
  }
  return true;
}

// Neither is marked as offline-enabled: an answer out of the cache would pass for the server's.
async function sendRequest({ serviceUrl, callType, dataToSave }: QueuedRequest): Promise<boolean> {
  await requestText({ serviceUrl, callType, parameterString: dataToSave, failSilentlyOffline: true });
  return true;
}

/** "true" or "false", guarded against change on the device; nothing when it was changed all the same. */
function readCompletionFlag(analyticsMeta: string): string | null {
  const { KEY, IV } = AppHelper.EncryptionConstants;
  try {
    return StorageHelper.getDecryptedValue(KEY, IV, analyticsMeta).split('+', 1)[0];
  } catch {
    return null;
  }
}

async function sendAnalytics(row: QueuedAnalytics): Promise<boolean> {
  const record = parseJson(row.dataToSave);
  const flag = record ? readCompletionFlag(record.analyticsMeta) : null;
  if (flag === null) return false;
  const details = await getJson(
    AppHelper.getApiUrl(getApiMethodByActivityType(row.activityType, row.activityId)),
    { failSilentlyOffline: true },
  );
  if (!details?.analyticsId) return false;
  await requestText({
    serviceUrl: AppHelper.getApiUrl('api/activity/updateAnalytics'),
    parameterString: JSON.stringify({ ...record, analyticsId: details.analyticsId }),
    headers: [{ name: 'authToken', value: textToBase64(flag) }],
    failSilentlyOffline: true,
  });
  if (flag) {
    setTimeout(() => {
      for (const name of REFRESH_EVENTS) AppEvents.fire(name);
    }, REFRESH_DELAY);
  }
  return true;
}

/** The quizzes whose answers the server has still to take. */
async function unansweredQuizzes(database: SqlDatabase, user: AppUser): Promise<Set<string>> {
  const requests = await rowsOf<QueuedRequest>(database, user, 'PresistSyncData');
  return new Set(requests.map(({ dataToSave }) => String(parseJson(dataToSave)?.quizId)));
}

/** First what the user did, then how long it took: a quiz must not count as complete before its answers arrive. */
export async function replay(database: SqlDatabase, user: AppUser): Promise<void> {
  if (!(await replayQueue(database, user, 'PresistSyncData', sendRequest))) return;
  const unanswered = await unansweredQuizzes(database, user);
  await replayQueue(database, user, 'AnalyticsSyncData', async (row: QueuedAnalytics) => {
    const isQuiz = row.activityType === ActivityTypes.QUIZ;
    if (isQuiz && unanswered.has(String(row.activityId))) return false;
    const isSent = await sendAnalytics(row);
    if (isSent && isQuiz) {
      await database.run('DELETE FROM quizSubmittedData WHERE id = ? AND userName = ? AND dbPointer = ?', [
        row.activityId,
        user.userName,
        user.dbPointer,
      ]);
    }
    return isSent;
  });
}
