import { openOfflineDatabase } from './offlineDatabase';
import { logOfflineFailure } from './offlineStore';

/**
 * For an organisation whose server has moved: what was stored with the old address is found at the new one, and
 * sent there.
 */
export async function moveAddresses(dbPointer: string, from: string, to: string) {
  try {
    const database = await openOfflineDatabase();
    // Unsent work first: the many replies take long, and nothing is moved any more once the app was closed.
    for (const table of ['PresistSyncData', 'AnalyticsSyncData', 'ServiceResponses']) {
      // Replies that have come from the new address already stay.
      await database.run(
        `UPDATE OR IGNORE ${table} SET serviceUrl = replace(serviceUrl, ?, ?) WHERE dbPointer = ? COLLATE NOCASE`,
        [from, to, dbPointer],
      );
    }
  } catch (error) {
    logOfflineFailure(error);
  }
}
