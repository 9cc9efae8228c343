import type { SqlDatabase } from '../../platform/sql';
import { AppHelper } from '../AppHelper';
import type { AjaxFailure } from '../requests/AjaxCaller';
import { cannotSendNow } from '../requests/failures';
import { NOT_JSON } from '../requests/request';
import { PAGE_IN_PLACE } from '../requests/transport';
import { originOf } from '../session/trustedOrigins';
import type { AppUser } from '../session/types';

export type Queue = 'PresistSyncData' | 'AnalyticsSyncData';

interface Row {
  id: string;
  serviceUrl: string;
  /** How often sending it has failed. */
  failures: number;
}

/** A failing row holds up what follows it until it has failed this often: it may keep failing forever. */
export const MAX_BLOCKING_FAILURES = 3;

/** Another organisation's server may have users of the same names: work for one must not reach the other. */
const isForThisServer = ({ serviceUrl }: Pick<Row, 'serviceUrl'>) =>
  AppHelper.isPresentServer(originOf(serviceUrl));

/** Another user may sign in during a replay, and must not send what this one did. */
export function isStillSignedIn(user: AppUser): boolean {
  const current = AppHelper.getAppUser();
  const isSame = current?.userName === user.userName && current?.dbPointer === user.dbPointer;
  return isSame && AppHelper.retrieveUserToken() !== '';
}

export const canStillSend = (row: Pick<Row, 'serviceUrl'>, user: AppUser) =>
  isStillSignedIn(user) && isForThisServer(row);

/** The oldest first, by their rows and not by their times: the phone's clock may have been put back. */
export async function rowsOf<QueuedRow extends Row>(
  database: SqlDatabase,
  { userName, dbPointer }: AppUser,
  queue: Queue,
): Promise<QueuedRow[]> {
  const rows = await database.all<QueuedRow>(
    `SELECT queue.*, COALESCE(count, 0) AS failures
     FROM ${queue} AS queue LEFT JOIN FailedReplays ON FailedReplays.id = queue.id
     WHERE userName = ? AND dbPointer = ? ORDER BY queue.rowid`,
    [userName, dbPointer],
  );
  return rows.filter(isForThisServer);
}

/**
 * Whether nothing can be sent now. If a proxy's page or another text came in place of the reply, other
 * requests can still be sent: a single one may be answered like this forever.
 */
export const isCutOff = (failure: unknown) =>
  cannotSendNow(failure) &&
  ![PAGE_IN_PLACE, NOT_JSON].includes((failure as Partial<AjaxFailure> | undefined)?.statusText ?? '');

/** Counts one more failure of a row, and returns whether the row has now failed too often to hold up others. */
export async function hasFailedTooOften(database: SqlDatabase, { id, failures }: Row): Promise<boolean> {
  await database.run(
    'INSERT INTO FailedReplays (id, count) VALUES (?, 1) ON CONFLICT (id) DO UPDATE SET count = count + 1',
    [id],
  );
  return failures + 1 >= MAX_BLOCKING_FAILURES;
}

export async function deleteRow(database: SqlDatabase, queue: Queue, { id }: Pick<Row, 'id'>) {
  for (const table of [queue, 'FailedReplays', 'CountsBeforeStart']) {
    await database.run(`DELETE FROM ${table} WHERE id = ?`, [id]);
  }
}
