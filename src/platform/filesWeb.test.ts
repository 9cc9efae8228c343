import { expect, it } from 'vitest';
import { files, writeBlob } from './files.web';

it.each([
  ['image/svg+xml', 'data:'],
  ['text/html; charset=utf-8', 'data:'],
  ['text/xml', 'data:'],
  ['image/png', 'blob:'],
  ['application/vnd.openxmlformats-officedocument.wordprocessingml.document', 'blob:'],
])('shows a file of the type %s from an address that begins with "%s"', async (type, start) => {
  await writeBlob('/documents/file', new Blob(['<svg/>'], { type }));
  const address = await files.displayUrl('/documents/file');
  expect(address.slice(0, start.length)).toBe(start);
});
