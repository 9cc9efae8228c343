import { Directory, File, FileMode, Paths } from 'expo-file-system';
import { folderOf, nameOf, toFileUri, toPath } from './filePaths';

interface FileInfo {
  exists: boolean;
  isDirectory: boolean;
  size: number;
  /** Milliseconds since the epoch. */
  modifiedAt: number | null;
}

export interface ByteRange {
  offset: number;
  length: number;
}

/** Every path may be plain ("/a/b c") or an address ("file:///a/b%20c"); what comes back is plain. */
export interface Files {
  /** Like the other folders here, without a slash at the end. */
  readonly documentsDirectory: string;
  /** Where downloads are stored and opened from. `phoneDownloads` copies them to where users look. */
  readonly downloadsDirectory: string;
  readonly temporaryDirectory: string;
  exists(path: string): Promise<boolean>;
  info(path: string): Promise<FileInfo>;
  list(folder: string): Promise<string[]>;
  readText(path: string): Promise<string>;
  readBase64(path: string): Promise<string>;
  readBytes(path: string, range?: ByteRange): Promise<Uint8Array>;
  /** All `write` functions create missing folders and replace an existing file. */
  writeText(path: string, text: string): Promise<void>;
  writeBase64(path: string, base64: string): Promise<void>;
  writeBytes(path: string, bytes: Uint8Array): Promise<void>;
  /** Also creates missing parent folders. An existing folder stays as it is. */
  makeFolder(path: string): Promise<void>;
  /** Deletes a file, or a folder with everything in it. Does nothing if the path doesn't exist. */
  delete(path: string): Promise<void>;
  move(from: string, to: string): Promise<void>;
  /** Can also copy a file of another app ("content://"). */
  copy(from: string, to: string): Promise<void>;
  freeSpace(): Promise<number>;
  /** An address that pictures, players and web views can load. */
  displayUrl(path: string): Promise<string>;
}

const fileAt = (path: string) => new File(toFileUri(path));
const infoOf = (path: string) => Paths.info(toFileUri(path));
const plain = (entry: Directory | File) => toPath(entry.uri).replace(/\/+$/, '');

async function writable(path: string): Promise<File> {
  // To put a file in the place of a folder, iPhones would delete the folder with everything in it.
  // Seen with expo-file-system 58.0.
  if (infoOf(path).isDirectory) throw new Error('A folder has the name of this file');
  await files.makeFolder(folderOf(toPath(path)));
  return fileAt(path);
}

export const files: Files = {
  get documentsDirectory() {
    return plain(Paths.document);
  },
  get downloadsDirectory() {
    return `${plain(Paths.cache)}/Downloads`;
  },
  get temporaryDirectory() {
    return plain(Paths.cache);
  },
  exists: async (path) => infoOf(path).exists,
  info: async (path) => {
    const { exists, isDirectory } = infoOf(path);
    if (!exists) return { exists: false, isDirectory: false, size: 0, modifiedAt: null };
    if (isDirectory) {
      const folder = new Directory(toFileUri(path));
      return { exists: true, isDirectory: true, size: folder.size ?? 0, modifiedAt: null };
    }
    const file = fileAt(path);
    return { exists: true, isDirectory: false, size: file.size, modifiedAt: file.modificationTime };
  },
  list: async (folder) => {
    if (!infoOf(folder).isDirectory) return [];
    return new Directory(toFileUri(folder)).list().map((entry) => nameOf(plain(entry)));
  },
  readText: (path) => fileAt(path).text(),
  readBase64: (path) => fileAt(path).base64(),
  readBytes: async (path, range) => {
    if (!range) return fileAt(path).bytes();
    const handle = fileAt(path).open(FileMode.ReadOnly);
    try {
      handle.offset = range.offset;
      return await handle.readBytes(range.length);
    } finally {
      handle.close();
    }
  },
  writeText: async (path, text) => (await writable(path)).write(text),
  writeBase64: async (path, base64) => (await writable(path)).write(base64, { encoding: 'base64' }),
  writeBytes: async (path, bytes) => (await writable(path)).write(bytes),
  makeFolder: async (path) => {
    new Directory(toFileUri(path)).create({ intermediates: true, idempotent: true });
  },
  delete: async (path) => {
    const { exists, isDirectory } = infoOf(path);
    if (!exists) return;
    if (isDirectory) new Directory(toFileUri(path)).delete();
    else fileAt(path).delete();
  },
  move: async (from, to) => {
    const target = await writable(to);
    if (infoOf(from).isDirectory) await new Directory(toFileUri(from)).move(new Directory(toFileUri(to)));
    else await fileAt(from).move(target, { overwrite: true });
  },
  copy: async (from, to) => fileAt(from).copy(await writable(to), { overwrite: true }),
  freeSpace: async () => Paths.availableDiskSpace,
  displayUrl: async (path) => toFileUri(path),
};
