import type { SqlDatabase, SqlDriver, SqlValue } from '../src/platform/sql';

const bound = (params: SqlValue[] = []) =>
  params.map((value) => (typeof value === 'boolean' ? Number(value) : (value ?? null)));

export async function openNodeFile(path: string): Promise<SqlDatabase> {
  const { DatabaseSync } = process.getBuiltinModule('node:sqlite');
  const database = new DatabaseSync(path);
  return {
    exec: async (sql) => database.exec(sql),
    run: async (sql, params) => ({ changes: Number(database.prepare(sql).run(...bound(params)).changes) }),
    all: async <Row>(sql: string, params?: SqlValue[]) =>
      database
        .prepare(sql)
        .all(...bound(params))
        .map((row) => ({ ...row })) as Row[],
    close: async () => database.close(),
    deleteFile: async () => database.close(),
  };
}

/** Each opening is a new, empty database in memory. */
export const openNodeDatabase: SqlDriver = () => openNodeFile(':memory:');
