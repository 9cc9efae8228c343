import { AppEvents } from '../events/AppEvents';
import { openOfflineDatabase } from './offlineDatabase';
import { type QueuedUsage, refreshLists, usageListeners } from './queuedUsage';
import { deleteRow } from './queues';

interface DirectRequest {
  activityId: unknown;
  end: Promise<void>;
}

/**
 * Requests that send queued usage directly, by the id of its row. One that has succeeded stays here: a replay may have
 * read the row before it was deleted.
 */
const directRequests = new Map<string, DirectRequest>();

/** Whether the queue has to leave this usage alone: otherwise, it could count twice. */
export const isSentDirectly = ({ id }: Pick<QueuedUsage, 'id'>) => directRequests.has(id);

/** Deletes queued usage once `request` has brought it to the server. If that fails, the queue may send it. */
export function followRequest(id: string, activityId: unknown, request: Promise<unknown>) {
  const follow = async () => {
    try {
      await request;
      // `openDb` would refuse if somebody who may not work offline has signed in since.
      await deleteRow(await openOfflineDatabase(), 'AnalyticsSyncData', { id });
      usageListeners.delete(id);
      refreshLists();
    } catch {
      directRequests.delete(id);
    }
    // Newer usage of the activity has waited, too.
    AppEvents.fire('offline:queued');
  };
  directRequests.set(id, { activityId, end: follow() });
}

/** Resolves once no queued usage of these activities is being sent directly; without ids, of any activity. */
export function awaitDirectRequests(...activityIds: (number | string)[]) {
  const ids = activityIds.map(String);
  const isWanted = ({ activityId }: DirectRequest) => ids.length === 0 || ids.includes(String(activityId));
  return Promise.all([...directRequests.values()].filter(isWanted).map(({ end }) => end));
}
