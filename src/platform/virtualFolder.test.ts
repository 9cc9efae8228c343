import { expect, it } from 'vitest';
import { files } from './files';
import { holdBlob } from './heldBlobs';
import { createVirtualFolder, memoryStore } from './virtualFolder';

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
