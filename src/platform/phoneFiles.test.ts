import { expect, it, vi } from 'vitest';
import { files } from './files.ts';

const phone = vi.hoisted(() => ({ written: [] as string[] }));
vi.mock('expo-file-system', () => {
  const note = async (target: { uri: string }) => void phone.written.push(target.uri);
  class File {
    constructor(readonly uri: string) {}
    write = () => note(this);
    copy = note;
    move = note;
  }
  const info = (uri: string) => ({ exists: true, isDirectory: uri.endsWith('/SQLite') });
  return {
    File,
    Directory: class {
      create() {}
    },
    Paths: { info },
  };
});

it.each([
  ['written', (path: string) => files.writeText(path, 'x')],
  ['copied', (path: string) => files.copy('/new', path)],
  ['moved', (path: string) => files.move('/new', path)],
])('a file is never %s over a folder, which iPhones would delete', async (_, put) => {
  phone.written = [];
  await expect(put('/documents/SQLite')).rejects.toThrow();
  await put('/documents/plan.pdf');
  expect(phone.written).toEqual(['file:///documents/plan.pdf']);
});
