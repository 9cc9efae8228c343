import { openOfflineDatabase } from './offlineDatabase';
import { logOfflineFailure } from './offlineStore';

/**
 * For an organisation whose server has moved: stored replies are then found under the new address, and queued
 * work is sent there.
 */
export async function moveAddresses(dbPointer: string, from: string, to: string) {
  try {
    const database = await openOfflineDatabase();
    // Unsent work first: moving the many replies takes a long time, and stops when the app is closed.
    for (const table of ['PresistSyncData', 'AnalyticsSyncData', 'ServiceResponses']) {
      // Replies that have already come from the new address aren't replaced.
      await database.run(
        `UPDATE OR IGNORE ${table} SET serviceUrl = replace(serviceUrl, ?, ?) WHERE dbPointer = ? COLLATE NOCASE`,
        [from, to, dbPointer],
      );
    }
  } catch (error) {
    logOfflineFailure(error);
  }
}
