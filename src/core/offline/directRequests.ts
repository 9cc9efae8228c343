import { AppEvents } from '../events/AppEvents';
import { openOfflineDatabase } from './offlineDatabase';
import { type QueuedUsage, refreshLists, usageListeners } from './queuedUsage';
import { deleteRow } from './queues';

/**
 * The ids of queued usage that a request sends directly. After a success, they stay here: a replay may have read the
 * row before it was deleted.
 */
const sentDirectly = new Set<string>();

/** Whether the queue has to leave this usage alone: otherwise, it could count twice. */
export const isSentDirectly = ({ id }: Pick<QueuedUsage, 'id'>) => sentDirectly.has(id);

/** Deletes queued usage once `request` has brought it to the server. If that fails, the queue may send it. */
export async function followRequest(id: string, request: Promise<unknown>) {
  sentDirectly.add(id);
  try {
    await request;
    // `openDb` would refuse if somebody who may not work offline has signed in since.
    await deleteRow(await openOfflineDatabase(), 'AnalyticsSyncData', { id });
    usageListeners.delete(id);
    refreshLists();
  } catch {
    sentDirectly.delete(id);
  }
  // Newer usage of the activity has waited, too.
  AppEvents.fire('offline:queued');
}
