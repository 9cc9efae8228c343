import { afterAll, beforeEach, expect, it, vi } from 'vitest';
import { openNodeFile } from '../../../test/nodeSqlDriver';

const fs = process.getBuiltinModule('node:fs');
const folder = fs.mkdtempSync(`${process.getBuiltinModule('node:os').tmpdir()}/offline-`);
const path = `${folder}/offline.db`;
afterAll(() => fs.rmSync(folder, { recursive: true }));

// Each test is a new start of the app.
beforeEach(async () => {
  vi.resetModules();
  let openings = 0;
  const { provideSqlDriver } = await import('../../platform/sql');
  provideSqlDriver(async () => {
    const database = await openNodeFile(path);
    openings += 1;
    const close = () => database.close().finally(() => (openings -= 1));
    return {
      ...database,
      close,
      async deleteFile() {
        await close();
        // As on phones
        if (openings > 0) throw new Error('Still open');
        fs.rmSync(path);
      },
    };
  });
});

it.each([
  ['is no database any more', 0],
  ['has a broken first page', 100],
])('keeps a file that is locked, and replaces it once it %s', async (_, start) => {
  const { openOfflineDatabase } = await import('./offlineDatabase');
  const other = await openNodeFile(path);
  await other.exec("CREATE TABLE notes (body); INSERT INTO notes VALUES ('unsent'); BEGIN EXCLUSIVE");
  await expect(openOfflineDatabase()).rejects.toThrow('locked');
  await other.exec('COMMIT');
  expect(await other.all('SELECT * FROM notes')).toEqual([{ body: 'unsent' }]);
  await other.close();

  fs.writeFileSync(path, fs.readFileSync(path).fill(255, start, start + 4));
  const database = await openOfflineDatabase();
  expect(await database.all('SELECT * FROM PresistSyncData')).toEqual([]);
  await database.deleteFile();
});
