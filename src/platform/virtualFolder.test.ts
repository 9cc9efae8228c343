import { expect, it, vi } from 'vitest';
import { files } from './files';
import { holdBlob } from './heldBlobs';
import { createVirtualFolder, indexedStore, memoryStore } from './virtualFolder';

it('keeps files and folders by path, plain or as an address', async () => {
  await files.writeText('/documents/course one/notes.txt', 'first');
  await files.writeBytes('/documents/course one/more/part.bin', new Uint8Array([1, 2, 3, 250]));

  expect(await files.readText('file:///documents/course%20one/notes.txt')).toBe('first');
  expect(await files.readBase64('/documents/course one/more/part.bin')).toBe('AQID+g==');
  expect(await files.readBytes('/documents/course one/more/part.bin', { offset: 1, length: 2 })).toEqual(
    new Uint8Array([2, 3]),
  );
  expect(await files.list('/documents/course one')).toEqual(['more', 'notes.txt']);
  expect(await files.info('/documents/course one')).toMatchObject({ exists: true, isDirectory: true });

  await files.move('/documents/course one', '/documents/course two');
  expect(await files.exists('/documents/course one')).toBe(false);
  expect((await files.info('/documents/course two/more/part.bin')).size).toBe(4);

  await files.writeText('/documents/course two2/kept.txt', 'kept');
  await files.delete('/documents/course two');
  expect(await files.exists('/documents/course two/notes.txt')).toBe(false);
  expect(await files.readText('/documents/course two2/kept.txt')).toBe('kept');
  await expect(files.readText('/documents/course two/notes.txt')).rejects.toThrow();
});

it('reads a picked file without copying it', async () => {
  const picked = new Blob(['a film']);
  expect(await createVirtualFolder(memoryStore()).read(holdBlob(picked, 'blob:picked'))).toBe(picked);
});

/** The database of a browser that stores everything but Blobs, as Safari's private windows do. */
function databaseWithoutBlobs() {
  const entries = new Map<string, { blob?: Blob }>();
  const files = {
    get: (path: string) => ({ result: entries.get(path) }),
    getAllKeys: () => ({ result: [...entries.keys()] }),
    put: (entry: { blob?: Blob }, path: string) => {
      if (entry.blob) throw new DOMException('The object can not be cloned.', 'DataCloneError');
      entries.set(path, entry);
      return { result: path };
    },
  };
  const transaction = () => {
    const begun = { objectStore: () => files, oncomplete: () => {} };
    setTimeout(() => begun.oncomplete());
    return begun;
  };
  const open = () => {
    const request = { result: { transaction }, onsuccess: () => {} };
    setTimeout(() => request.onsuccess());
    return request;
  };
  return { open };
}

it('keeps files where the browser stores no Blobs', async () => {
  vi.stubGlobal('indexedDB', databaseWithoutBlobs());
  const folder = createVirtualFolder(indexedStore('files'));
  await folder.write('/chat/photo.png', new Blob(['a photo'], { type: 'image/png' }));
  const photo = await folder.read('/chat/photo.png');
  expect([await photo.text(), photo.type]).toEqual(['a photo', 'image/png']);
});

it.each([
  new DOMException('The database connection is closing.', 'InvalidStateError'),
  new DOMException(
    'Connection to Indexed Database server lost. Refresh the page to try again',
    'UnknownError',
  ),
])('keeps a file whose page was in the background meanwhile: %s', async (error) => {
  const database = databaseWithoutBlobs();
  let isLost = false;
  vi.stubGlobal('indexedDB', {
    open: () => {
      isLost = false;
      const request = database.open();
      const { transaction } = request.result;
      request.result.transaction = () => {
        if (isLost) throw error;
        return transaction();
      };
      return request;
    },
  });
  const folder = createVirtualFolder(indexedStore('files'));
  await folder.makeFolder('/notes');
  isLost = true;
  await folder.write('/notes/voice.aac', new Blob(['a note']));
  expect(await (await folder.read('/notes/voice.aac')).text()).toBe('a note');
});
