import type { SqlDatabase } from '../../platform/sql';
import { AppHelper } from '../AppHelper';
import { ActivityTypes } from '../activityTypes';
import { AppEvents } from '../events/AppEvents';
import { textToBase64 } from '../lib/base64';
import { parseJson } from '../lib/parseJson';
import { type AjaxFailure, type MethodType, MethodTypes } from '../requests/AjaxCaller';
import { requestJson, requestText } from '../requests/request';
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

const { BAD_REQUEST, NOT_FOUND, GONE, UNPROCESSABLE_ENTITY } = HTTP_STATUS_CODES;
/** The server will never take such a row; the ones behind it still have a chance. */
const REFUSED_FOR_GOOD: number[] = [BAD_REQUEST, NOT_FOUND, GONE, UNPROCESSABLE_ENTITY];

const REFRESH_DELAY = 2000;
const REFRESH_EVENTS = [
  'refreshSkillInfo',
  'refreshJourneyModules',
  'fullscreenRefreshJourneyModules',
  'refreshTodo',
  'refreshClassroomActivities',
  'refreshLearningProgressWidget',
];

/** What one user did must never be sent with the session of the next one. */
function isStillSignedIn(user: AppUser): boolean {
  const current = AppHelper.getAppUser();
  const isSame = current?.userName === user.userName && current?.dbPointer === user.dbPointer;
  return isSame && AppHelper.retrieveUserToken() !== '';
}

/**
 * Sends a queue's rows one after another, oldest first. A row goes only once the server has taken it, so that
 * the app may end at any moment. False when the replay has to stop.
 */
async function replayQueue<Row extends { id: string }>(
  database: SqlDatabase,
  user: AppUser,
  table: 'PresistSyncData' | 'AnalyticsSyncData',
  send: (row: Row) => Promise<boolean>,
): Promise<boolean> {
  const rows = await database.all<Row>(
    `SELECT * FROM ${table} WHERE userName = ? AND dbPointer = ? ORDER BY updatedOn, rowid`,
    [user.userName, user.dbPointer],
  );
  for (const row of rows) {
    if (!isStillSignedIn(user)) return false;
    let isSent: boolean;
    try {
      isSent = await send(row);
    } catch (failure) {
      if (!REFUSED_FOR_GOOD.includes((failure as AjaxFailure)?.status)) return false;
      isSent = false;
    }
    if (isSent) await database.run(`DELETE FROM ${table} WHERE id = ?`, [row.id]);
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
  const details = await requestJson({
    serviceUrl: AppHelper.getApiUrl(getApiMethodByActivityType(row.activityType, row.activityId)),
    callType: MethodTypes.GET,
    failSilentlyOffline: true,
  });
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

/** First what the user did, then how long it took: a quiz must not count as complete before its answers arrive. */
export async function replay(database: SqlDatabase, user: AppUser): Promise<void> {
  if (!(await replayQueue(database, user, 'PresistSyncData', sendRequest))) return;
  await replayQueue(database, user, 'AnalyticsSyncData', async (row: QueuedAnalytics) => {
    const isSent = await sendAnalytics(row);
    if (isSent && row.activityType === ActivityTypes.QUIZ) {
      await database.run('DELETE FROM quizSubmittedData WHERE id = ? AND userName = ? AND dbPointer = ?', [
        row.activityId,
        user.userName,
        user.dbPointer,
      ]);
    }
    return isSent;
  });
}
