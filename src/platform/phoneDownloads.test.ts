import { beforeEach, expect, it, vi } from 'vitest';
import { files } from './files';
import { phoneDownloads } from './phoneDownloads.android.ts';

/** Android's storage as the package shows it: files of other apps are listed, but can't be changed. */
const phone = vi.hoisted(() => ({
  contents: new Map<string, string>(),
  foreign: new Set<string>(),
  folders: new Set<string>(),
  isFull: false,
}));
vi.mock('expo-file-system', () => {
  class Entry {
    uri: string;
    constructor(uri: string) {
      this.uri = decodeURIComponent(uri.replace('file://', ''));
    }
  }
  class File extends Entry {
    get exists() {
      return phone.contents.has(this.uri) && !phone.foreign.has(this.uri);
    }
    async write(text: string) {
      if (!this.exists) throw new Error('Missing WRITE permission');
      phone.contents.set(this.uri, text);
    }
    async copy(target: Entry) {
      if (target instanceof Directory) phone.contents.set(`${target.uri}/chosen`, this.uri);
      else if (phone.isFull) throw new Error('write failed: ENOSPC (No space left on device)');
      else await (target as File).write(phone.contents.get(this.uri) ?? '');
    }
    delete() {
      phone.contents.delete(this.uri);
    }
  }
  class Directory extends Entry {
    static pickDirectoryAsync = async () => new Directory('/card');
    createDirectory(name: string) {
      if (!phone.folders.has(this.uri)) throw new Error('Missing WRITE permission');
      phone.folders.add(`${this.uri}/${name}`);
      return new Directory(`${this.uri}/${name}`);
    }
    createFile(name: string) {
      if (!phone.folders.has(this.uri)) throw new Error('Missing WRITE permission');
      const file = new File(`${this.uri}/${name}`);
      if (!phone.contents.has(file.uri)) phone.contents.set(file.uri, '');
      return file;
    }
  }
  return { File, Directory };
});

const SHARED = '/sdcard/Download';
const made = `${files.downloadsDirectory}/Korval/Ann 10:30.pdf`;
const shared = () => [...phone.contents].filter(([path]) => path !== made);

beforeEach(() => {
  phone.contents = new Map([[made, 'new']]);
  phone.foreign.clear();
  phone.folders = new Set([SHARED]);
  phone.isFull = false;
});

it('copies a download to the phone’s own folder, and leaves an earlier one as people have filled it in', async () => {
  const filledIn = Array.from({ length: 60 }, () => 'filled in');
  for (const _ of filledIn) {
    await phoneDownloads.add(made);
    for (const [path] of shared()) phone.contents.set(path, 'filled in');
  }
  await phoneDownloads.add(made);
  expect(shared().map(([, text]) => text)).toEqual([...filledIn, 'new']);
  expect(shared()[1][0]).toBe(`${SHARED}/Korval/Ann 10_30 (1).pdf`);
});

it('adds a number to the name when another app’s file already has it', async () => {
  for (const name of ['Ann 10_30', 'Ann 10_30 (1)']) {
    phone.contents.set(`${SHARED}/Korval/${name}.pdf`, 'foreign');
    phone.foreign.add(`${SHARED}/Korval/${name}.pdf`);
  }
  await phoneDownloads.add(made);
  expect(shared().map(([, text]) => text)).toEqual(['foreign', 'foreign', 'new']);
  expect(phone.contents.get(`${SHARED}/Korval/Ann 10_30 (2).pdf`)).toBe('new');
});

it('lets people choose a folder if Downloads is closed to the app', async () => {
  phone.folders.clear();
  await phoneDownloads.add(made);
  expect(shared()).toEqual([['/card/chosen', made]]);
});

it('fails on a full phone without asking for a folder, and leaves nothing', async () => {
  phone.isFull = true;
  await expect(phoneDownloads.add(made)).rejects.toThrow('No space left');
  expect(shared()).toEqual([]);
});
