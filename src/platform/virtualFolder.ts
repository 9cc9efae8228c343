import { folderOf, toPath } from './filePaths';
import { heldBlob } from './heldBlobs';

interface StoredFile {
  /** Absent for a folder. */
  blob?: Blob;
  modifiedAt: number;
}

/** What is stored in place of a `Blob` where the browser can't store one, as in Safari's private windows. */
interface StoredBytes {
  bytes: ArrayBuffer;
  type: string;
  modifiedAt: number;
}

/** Stores the entries of a virtual folder, one for each path. */
interface EntryStore {
  get(path: string): Promise<StoredFile | undefined>;
  put(path: string, entry: StoredFile): Promise<void>;
  delete(path: string): Promise<void>;
  paths(): Promise<string[]>;
}

export function memoryStore(): EntryStore {
  const entries = new Map<string, StoredFile>();
  return {
    get: async (path) => entries.get(path),
    put: async (path, entry) => void entries.set(path, entry),
    delete: async (path) => void entries.delete(path),
    paths: async () => [...entries.keys()],
  };
}

/** While a page is in the background, browsers may close its connection to the database. */
const isConnectionLost = (error: Error | null) =>
  error?.name === 'InvalidStateError' || /Indexed Database server lost/i.test(error?.message ?? '');

/** Keeps entries over a reload; the browser holds large files on disk, not in memory. */
export function indexedStore(name: string): EntryStore {
  let opening: Promise<IDBDatabase> | undefined;
  const open = () => {
    opening ??= new Promise<IDBDatabase>((resolve, reject) => {
      const request = indexedDB.open(name, 1);
      request.onupgradeneeded = () => request.result.createObjectStore('files');
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => {
        opening = undefined;
        reject(request.error);
      };
    });
    return opening;
  };
  const attempt = async <T>(mode: IDBTransactionMode, act: (files: IDBObjectStore) => IDBRequest<T>) => {
    const database = await open();
    return new Promise<T>((resolve, reject) => {
      const transaction = database.transaction('files', mode);
      const request = act(transaction.objectStore('files'));
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error ?? request.error);
    });
  };
  const run: typeof attempt = (mode, act) =>
    attempt(mode, act).catch((error) => {
      if (!isConnectionLost(error)) throw error;
      opening = undefined;
      return attempt(mode, act);
    });
  const save = (path: string, entry: StoredFile | StoredBytes) =>
    run('readwrite', (files) => files.put(entry, path));
  return {
    get: async (path) => {
      const found: StoredFile | StoredBytes | undefined = await run('readonly', (files) => files.get(path));
      if (!found || !('bytes' in found)) return found;
      return { blob: new Blob([found.bytes], { type: found.type }), modifiedAt: found.modifiedAt };
    },
    put: async (path, entry) => {
      try {
        await save(path, entry);
      } catch (error) {
        const { blob, modifiedAt } = entry;
        if (!blob || (error as Error | null)?.name === 'QuotaExceededError') throw error;
        await save(path, { bytes: await blob.arrayBuffer(), type: blob.type, modifiedAt });
      }
    },
    delete: async (path) => void (await run('readwrite', (files) => files.delete(path))),
    paths: async () => (await run('readonly', (files) => files.getAllKeys())) as string[],
  };
}

/** A file system for browsers: files and folders with paths, kept in an entry store. */
export function createVirtualFolder(store: EntryStore) {
  const clean = (path: string) => toPath(path).replace(/\/+$/, '') || '/';
  const below = async (folder: string) => {
    const start = folder === '/' ? '/' : `${folder}/`;
    return (await store.paths()).filter((path) => path.startsWith(start));
  };

  const folder = {
    async entry(path: string): Promise<(StoredFile & { isDirectory: boolean }) | null> {
      const wanted = clean(path);
      const found = await store.get(wanted);
      if (found) return { ...found, isDirectory: !found.blob };
      if (wanted === '/' || (await below(wanted)).length > 0) return { modifiedAt: 0, isDirectory: true };
      return null;
    },
    async read(path: string): Promise<Blob> {
      // Picked files have a "blob:" address of the browser, not a path in this folder.
      if (/^(blob|data|https?):/i.test(path)) return heldBlob(path) ?? (await fetch(path)).blob();
      const found = await store.get(clean(path));
      if (!found?.blob) throw new Error(`There is no file at ${clean(path)}`);
      return found.blob;
    },
    async write(path: string, blob: Blob): Promise<void> {
      const target = clean(path);
      if ((await folder.entry(target))?.isDirectory) throw new Error(`${target} is a folder`);
      await store.put(target, { blob, modifiedAt: Date.now() });
    },
    async makeFolder(path: string): Promise<void> {
      const target = clean(path);
      const found = await folder.entry(target);
      if (found && !found.isDirectory) throw new Error(`${target} is a file`);
      if (!found) await store.put(target, { modifiedAt: Date.now() });
    },
    async list(path: string): Promise<string[]> {
      const start = clean(path) === '/' ? 1 : clean(path).length + 1;
      const names = (await below(clean(path))).map((child) => child.slice(start).split('/')[0]);
      return [...new Set(names)].sort();
    },
    async delete(path: string): Promise<void> {
      const target = clean(path);
      for (const child of await below(target)) await store.delete(child);
      await store.delete(target);
    },
    async copy(from: string, to: string): Promise<void> {
      const source = clean(from);
      const target = clean(to);
      if (!(await folder.entry(source))?.isDirectory) {
        await folder.write(target, await folder.read(from));
        return;
      }
      await folder.makeFolder(target);
      for (const child of await below(source)) {
        const entry = await store.get(child);
        if (entry) await store.put(target + child.slice(source.length), entry);
      }
    },
    async move(from: string, to: string): Promise<void> {
      if (clean(from) === clean(to)) return;
      await folder.copy(from, to);
      await folder.delete(from);
      // Keep the folder that the file was moved out of, even if it is now empty.
      await folder.makeFolder(folderOf(clean(from)));
    },
  };
  return folder;
}
