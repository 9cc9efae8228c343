import { expect, it } from 'vitest';
import { openDatabase } from './sql';

it('binds values, counts changes and rejects a faulty statement', async () => {
  const database = await openDatabase('test.db');
  await database.exec('CREATE TABLE notes (id TEXT PRIMARY KEY, body TEXT, isRead INTEGER)');
  const upsert =
    'INSERT INTO notes VALUES (?, ?, ?) ON CONFLICT (id) DO UPDATE SET body = excluded.body, isRead = excluded.isRead';
  await database.run(upsert, ['a', "it's; DROP TABLE notes", true]);
  await database.run(upsert, ['a', undefined, false]);

  expect(await database.all('SELECT * FROM notes')).toEqual([{ id: 'a', body: null, isRead: 0 }]);
  expect(await database.run('DELETE FROM notes WHERE id = ?', ['b'])).toEqual({ changes: 0 });
  await expect(database.all('SELECT * FROM missing')).rejects.toThrow();
});
