import { withoutModular } from '../services/modularRouting';
import { read, tenant, write } from './offlineStore';

/** The last reply of each address, for people who open it again without a connection. */
export const replyStore = {
  async persistDataForUser(
    userName: string,
    serviceUrl: string,
    responseText: string | null | undefined,
  ): Promise<boolean> {
    if (responseText === null || responseText === undefined) return false;
    return write(
      `INSERT OR REPLACE INTO ServiceResponses (userName, dbPointer, serviceUrl, responseText, updatedOn)
       VALUES (?, ?, ?, ?, ?)`,
      [userName, tenant(), serviceUrl, String(responseText), Date.now()],
    );
  },

  /** The newest reply is in the last row, whatever its time: the phone's clock may have been put back. */
  async retrievePersistedDataForUser(userName: string, serviceUrl: string): Promise<string> {
    const rows = await read<{ responseText: string }>(
      `SELECT responseText FROM ServiceResponses
       WHERE userName = ? AND dbPointer = ? AND replace(serviceUrl, '/modular/', '/') = ?
       ORDER BY rowid DESC LIMIT 1`,
      [userName, tenant(), withoutModular(serviceUrl)],
    );
    return rows[0]?.responseText ?? '';
  },
};
