import type { SqlDatabase } from '../../platform/sql';
import { AppHelper } from '../AppHelper';
import { ActivityTypes } from '../activityTypes';
import { textToBase64 } from '../lib/base64';
import { parseJson } from '../lib/parseJson';
import { isFault, isNo, mayHaveArrived } from '../requests/failures';
import { requestText } from '../requests/request';
import { refusalOf, throwIfStatusFalse } from '../requests/throwIfRefused';
import type { AppUser } from '../session/types';
import { isSentDirectly } from './directRequests';
import { fetchAnalyticsId } from './fetchAnalyticsId';
import { partnerQuery, REPLAY_OPTIONS } from './queuedRequest';
import {
  isResting,
  newestIds,
  placeOf,
  type QueuedUsage,
  readCompletionFlag,
  refreshLists,
  usageListeners,
} from './queuedUsage';
import {
  canStillSend,
  deleteRow,
  hasFailedTooOften,
  isCutOff,
  MAX_BLOCKING_FAILURES,
  rowsOf,
} from './queues';
import { forgetSubmittedQuiz, unfinishedActivities } from './replayRequests';

const letRest = (database: SqlDatabase, { id }: QueuedUsage) =>
  database.run('UPDATE AnalyticsSyncData SET updatedOn = ? WHERE id = ?', [-Date.now(), id]);

/**
 * Asks for a new id, because the server treats the usage with the newest id as the newest. If it refuses
 * three times, the id of the visit is used.
 */
async function findAnalyticsId(row: QueuedUsage): Promise<number> {
  try {
    const analyticsId = await fetchAnalyticsId(row);
    if (analyticsId) return analyticsId;
    throw refusalOf(analyticsId);
  } catch (failure) {
    const isLastTry = row.failures + 1 >= MAX_BLOCKING_FAILURES && (isNo(failure) || isFault(failure));
    if (isLastTry && row.analyticsId) return row.analyticsId;
    throw failure;
  }
}

async function sendRow(row: QueuedUsage, user: AppUser): Promise<boolean> {
  const flag = readCompletionFlag(row)!;
  const analyticsId = await findAnalyticsId(row);
  if (!canStillSend(row, user)) return false;
  const query = partnerQuery(row);
  const reply = await requestText({
    serviceUrl: AppHelper.getApiUrl(`api/activity/updateAnalytics${query && `?${query}`}`),
    parameterString: JSON.stringify({ ...parseJson(row.dataToSave), analyticsId }),
    headers: [{ name: 'authToken', value: textToBase64(flag) }],
    ...REPLAY_OPTIONS,
  });
  // A bare "false" isn't a refusal here: it may just say that the activity is not completed yet.
  throwIfStatusFalse(parseJson(reply));
  newestIds.set(placeOf(row), analyticsId);
  usageListeners.get(row.id)?.(analyticsId);
  usageListeners.delete(row.id);
  return true;
}

/**
 * Sends queued usage: first that of the activity that somebody waits for, then the oldest. What fails holds up only
 * newer usage of its activity. A quiz's usage waits for its answers, as it may complete the quiz.
 */
export async function replayUsage(database: SqlDatabase, user: AppUser, awaitedId?: number | string) {
  const queued = await rowsOf<QueuedUsage>(database, user, 'AnalyticsSyncData');
  const unfinished = await unfinishedActivities(database, user);
  // If their usage arrives directly, what follows it has to arrive later.
  const busy = new Set(queued.filter(isSentDirectly).map(placeOf));
  const isAwaited = (row: QueuedUsage) => String(row.activityId) === String(awaitedId);
  const isToSend = (row: QueuedUsage) =>
    readCompletionFlag(row) !== null &&
    !busy.has(placeOf(row)) &&
    !(row.activityType === ActivityTypes.QUIZ && unfinished.has(`quiz ${row.activityId}`));
  const rows = queued
    .filter(isToSend)
    .sort((one, other) => Number(isAwaited(other)) - Number(isAwaited(one)));
  // Usage doesn't rest while somebody opens its activity, or while newer usage has to be sent: if it were
  // sent later, it would replace the newer usage.
  const places = new Set(rows.filter((row) => isAwaited(row) || !isResting(row)).map(placeOf));
  /** The activities whose usage keeps failing. */
  const failing = new Set<string>();
  /** Whether progress has been sent since the last reload of the lists. */
  let isReloadDue = false;
  try {
    for (const row of rows) {
      const place = placeOf(row);
      if (!places.has(place)) continue;
      if (!canStillSend(row, user)) return;
      try {
        if (!(await sendRow(row, user))) return;
        const flag = readCompletionFlag(row);
        if (flag) isReloadDue = flag !== 'true';
        if (flag === 'true') refreshLists();
      } catch (failure) {
        if (isCutOff(failure)) return;
        const isBlocking = !(await hasFailedTooOften(database, row));
        // Only a gateway has replied: the whole service seems down, unless it always fails for this activity.
        if (isBlocking && mayHaveArrived(failure) && !failing.has(place)) return;
        if (isBlocking) places.delete(place);
        else {
          failing.add(place);
          if (isNo(failure)) await letRest(database, row);
        }
        continue;
      }
      if (row.activityType === ActivityTypes.QUIZ) await forgetSubmittedQuiz(database, user, row.activityId);
      await deleteRow(database, 'AnalyticsSyncData', row);
    }
  } finally {
    if (isReloadDue) refreshLists();
  }
}
