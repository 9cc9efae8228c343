import type { SqlDatabase } from '../../platform/sql';
import { AppHelper } from '../AppHelper';
import { fireRefreshEvents } from '../events/refreshEvents';
import { parseJson } from '../lib/parseJson';
import type { AppUser } from '../session/types';
import { StorageHelper } from '../storage/StorageHelper';
import type { Visited } from './fetchAnalyticsId';
import { partnerQuery } from './queuedRequest';
import { rowsOf } from './queues';

export interface QueuedUsage {
  id: string;
  serviceUrl: string;
  activityType: number;
  activityId: number;
  /** The id of the visit; null if the activity was opened offline, from the details of an earlier visit. */
  analyticsId: number | null;
  dataToSave: string;
  /** When it was queued; once it rests, the time of the last refusal as a negative number. */
  updatedOn: number;
  failures: number;
}

/** Called with the new id of a visit once its queued usage was sent, by the id of the row. */
export const usageListeners = new Map<string, (analyticsId: number) => void>();

const REFRESH_DELAY = 2000;

/** Reloads what shows the learner's progress, shortly after usage has reached the server. */
export const refreshLists = () => setTimeout(() => fireRefreshEvents('sentOfflineWork'), REFRESH_DELAY);

/**
 * Whether the usage completes its activity: "true" or "false". The flag is encrypted, so that nobody can change it
 * on the device; null when it cannot be read.
 */
export function readCompletionFlag({ dataToSave }: QueuedUsage): string | null {
  const { KEY, IV } = AppHelper.EncryptionConstants;
  try {
    return StorageHelper.getDecryptedValue(KEY, IV, parseJson(dataToSave).analyticsMeta).split('+', 1)[0];
  } catch {
    return null;
  }
}

/** How long usage rests if the server keeps refusing it, in milliseconds. */
const REST = 3_600_000;

/** Usage no longer rests if the clock has been put back since: otherwise, it might rest for days. */
export function isResting({ updatedOn }: QueuedUsage): boolean {
  const passed = Date.now() + updatedOn;
  return updatedOn < 0 && passed >= 0 && passed < REST;
}

/** Partners number their activities themselves, so ids can repeat. */
export const placeOf = (visited: Visited) =>
  [visited.activityType, visited.activityId, partnerQuery(visited)].join();

/** The id under which the queue has last sent usage of an activity, by its place. */
export const newestIds = new Map<string, number>();

/**
 * Whether other usage of the activity is queued, or was sent from the queue under a newer id since the visit began.
 * Usage doesn't count if the server refuses it again when `sendQueue` tries it: newer usage may be refused, too, and
 * people are told about that only if it is sent directly.
 */
export async function isBehindQueue(
  database: SqlDatabase,
  user: AppUser,
  visited: Visited & { analyticsId: number },
  sendQueue: () => Promise<void>,
): Promise<boolean> {
  const place = placeOf(visited);
  const readRows = async () => {
    const rows = await rowsOf<QueuedUsage>(database, user, 'AnalyticsSyncData');
    return rows.filter((row) => placeOf(row) === place && readCompletionFlag(row) !== null);
  };
  let rows = await readRows();
  if (rows.length > 0 && rows.every(isResting)) {
    await sendQueue();
    rows = (await readRows()).filter((row) => !isResting(row));
  }
  return rows.length > 0 || (newestIds.get(place) ?? 0) > visited.analyticsId;
}
