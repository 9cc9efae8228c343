import type { SqlDatabase } from '../../platform/sql';
import type { AppUser } from '../session/types';
import type { QueuedUsage } from './queuedUsage';
import { rowsOf } from './queues';
import { replayRequests, unfinishedActivities } from './replayRequests';
import { replayUsage } from './replayUsage';

/** Sends both queues, usage last: no quiz may count as completed before its answers arrive. */
export async function replay(database: SqlDatabase, user: AppUser, awaitedId?: number | string) {
  await replayRequests(database, user);
  await replayUsage(database, user, awaitedId);
}

export async function isWorkLeft(database: SqlDatabase, user: AppUser): Promise<boolean> {
  const requests = await rowsOf(database, user, 'PresistSyncData');
  return requests.length > 0 || (await rowsOf(database, user, 'AnalyticsSyncData')).length > 0;
}

/** Whether anything that was done in one activity is left to send. */
export async function isWorkLeftOf(database: SqlDatabase, user: AppUser, activityId: number | string) {
  const unfinished = await unfinishedActivities(database, user);
  if ([...unfinished].some((activity) => activity.endsWith(` ${activityId}`))) return true;
  const usage = await rowsOf<QueuedUsage>(database, user, 'AnalyticsSyncData');
  return usage.some((row) => String(row.activityId) === String(activityId));
}
