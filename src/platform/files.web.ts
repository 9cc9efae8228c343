import { fromBase64, toBase64 } from './base64';
import type { Files } from './files';
import { createVirtualFolder, indexedStore, memoryStore } from './virtualFolder';

const folder = createVirtualFolder(
  typeof indexedDB === 'undefined' ? memoryStore() : indexedStore('korval-files'),
);

/** The file as a `Blob`, for browser functions that need one. */
export const readBlob = (path: string): Promise<Blob> => folder.read(path);
export const writeBlob = (path: string, blob: Blob): Promise<void> => folder.write(path, blob);

/**
 * Scripts in a file that is opened by itself would run as the app's own, and could read the stored sign-in.
 * In a "data:" address, they can read nothing.
 */
const canHoldScripts = (type: string) => /\b(html|xml|xsl)\b/i.test(type);

async function addressOf(blob: Blob): Promise<string> {
  if (!canHoldScripts(blob.type)) return URL.createObjectURL(blob);
  return `data:${blob.type};base64,${toBase64(new Uint8Array(await blob.arrayBuffer()))}`;
}

export const files: Files = {
  documentsDirectory: '/documents',
  downloadsDirectory: '/documents/Downloads',
  temporaryDirectory: '/temporary',
  exists: async (path) => (await folder.entry(path)) !== null,
  info: async (path) => {
    if (/^(blob|data):/i.test(path)) {
      return { exists: true, isDirectory: false, size: (await folder.read(path)).size, modifiedAt: null };
    }
    const entry = await folder.entry(path);
    if (!entry) return { exists: false, isDirectory: false, size: 0, modifiedAt: null };
    const { isDirectory, blob, modifiedAt } = entry;
    return { exists: true, isDirectory, size: blob?.size ?? 0, modifiedAt };
  },
  list: (path) => folder.list(path),
  readText: async (path) => (await folder.read(path)).text(),
  readBase64: async (path) => toBase64(new Uint8Array(await (await folder.read(path)).arrayBuffer())),
  readBytes: async (path, range) => {
    const blob = await folder.read(path);
    const part = range ? blob.slice(range.offset, range.offset + range.length) : blob;
    return new Uint8Array(await part.arrayBuffer());
  },
  writeText: (path, text) => folder.write(path, new Blob([text])),
  writeBase64: (path, base64) => folder.write(path, new Blob([fromBase64(base64)])),
  writeBytes: (path, bytes) => folder.write(path, new Blob([bytes.slice()])),
  makeFolder: (path) => folder.makeFolder(path),
  delete: (path) => folder.delete(path),
  move: (from, to) => folder.move(from, to),
  copy: (from, to) => folder.copy(from, to),
  freeSpace: async () => {
    const { quota = 0, usage = 0 } = (await navigator.storage?.estimate?.()) ?? {};
    return quota - usage;
  },
  displayUrl: async (path) =>
    /^(blob|data|https?):/i.test(path) ? path : addressOf(await folder.read(path)),
};
