export type SqlValue = string | number | boolean | null | undefined | Uint8Array;

export interface SqlDatabase {
  /** Runs one or more statements without parameters. */
  exec(sql: string): Promise<void>;
  run(sql: string, params?: SqlValue[]): Promise<{ changes: number }>;
  all<Row = Record<string, unknown>>(sql: string, params?: SqlValue[]): Promise<Row[]>;
  close(): Promise<void>;
  /** Closes the database and deletes it. */
  deleteFile(): Promise<void>;
}

export type SqlDriver = (name: string) => Promise<SqlDatabase>;

const bound = (params: SqlValue[] = []) => params.map((value) => value ?? null);

async function openWithExpo(name: string): Promise<SqlDatabase> {
  const { deleteDatabaseAsync, openDatabaseAsync } = await import('expo-sqlite');
  const database = await openDatabaseAsync(name);
  return {
    exec: (sql) => database.execAsync(sql),
    run: async (sql, params) => ({ changes: (await database.runAsync(sql, bound(params))).changes }),
    all: <Row>(sql: string, params?: SqlValue[]) => database.getAllAsync<Row>(sql, bound(params)),
    close: () => database.closeAsync(),
    async deleteFile() {
      await database.closeAsync();
      await deleteDatabaseAsync(name);
    },
  };
}

let driver: SqlDriver = openWithExpo;

/** Replaces the database. Tests use this to run on Node's own SQLite. */
export function provideSqlDriver(provided: SqlDriver): void {
  driver = provided;
}

export const openDatabase: SqlDriver = (name) => driver(name);
