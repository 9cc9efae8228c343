import type { SqlDatabase, SqlValue } from '../../platform/sql';
import { session } from '../session/session';
import { LogHelper } from '../telemetry/LogHelper';
import { openOfflineDatabase } from './offlineDatabase';

/** The error of every operation when the user may not work offline. */
export const OfflineStoreError = { DISABLED: 0 } as const;

let isEnabled = false;

/** Opens the database for users who may work offline. */
export const offlineStore = {
  /** Used only while nobody is signed in: otherwise the user's own settings decide. */
  get isOfflineEnabled(): boolean {
    return isEnabled;
  },
  set isOfflineEnabled(value: boolean) {
    isEnabled = value;
  },
  setOfflineEnabled(value: boolean): void {
    isEnabled = value;
  },

  isOfflineAllowed(): boolean {
    const user = session.getAppUser();
    return user?.allowOffline ? Boolean(user.allowOffline()) : isEnabled === true;
  },

  async openDb(): Promise<SqlDatabase> {
    if (!offlineStore.isOfflineAllowed()) throw OfflineStoreError.DISABLED;
    return openOfflineDatabase();
  },
};

export const tenant = (): string => String(session.getAppUser()?.dbPointer ?? '');

/** Logs a failure, unless it only says that the user may not work offline. */
export function logOfflineFailure(error: unknown): void {
  if (error === OfflineStoreError.DISABLED) return;
  void LogHelper.logError({ error, errorMsg: String(error), componentName: 'OfflineHelper' });
}

/** Changes the database. Returns false when that has failed. */
export async function write(sql: string, params: SqlValue[]): Promise<boolean> {
  try {
    await (await offlineStore.openDb()).run(sql, params);
    return true;
  } catch (error) {
    logOfflineFailure(error);
    return false;
  }
}

export async function read<Row>(sql: string, params: SqlValue[]): Promise<Row[]> {
  return (await offlineStore.openDb()).all<Row>(sql, params);
}
