// @vitest-environment node
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { PASSWORD } from '../../../backend/data/accounts';
import { services } from '../../../backend/data/services';
import { type RunningServer, startServer } from '../../../backend/server';
import { MicroServiceUtil } from '../../core/services/MicroServiceUtil';
import { session } from '../../core/session/session';
import { wasAwaySince } from '../../platform/absence';
import { appState } from '../../platform/appState';
import { files } from '../../platform/files';
import { type UploadRequest, upload } from '../../platform/uploads';
import { completeUpload } from './requests';
import { type ChunkedUpload, uploadInChunks } from './uploadInChunks';

vi.mock('../../platform/uploads', () => ({ upload: vi.fn() }));
vi.mock('../../platform/absence', () => ({ wasAwaySince: vi.fn() }));

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0 });
  const answer = await fetch(`${server.origin}/main/api/account/securesignin`, {
    method: 'POST',
    body: JSON.stringify({ UserName: 'mila', Password: PASSWORD, authManager: 1, clientIdentifier: '' }),
  });
  session.storeUserToken((await answer.json()).accessToken);
  const own = Object.entries(services).map(([key, url]) => [
    key,
    String(url).replace('{origin}', server.origin),
  ]);
  MicroServiceUtil.setMicroServiceApis(Object.fromEntries(own));
});
afterAll(() => server.close());

/** Replaces the upload with progress, which Node.js lacks: reports all bytes as sent at once. */
async function send({ url, headers, file, form, onProgress, signal }: UploadRequest) {
  const bytes = await files.readBytes(file.path, file.range);
  const body = new FormData();
  for (const { name, value } of form?.fields ?? []) body.append(name, value);
  body.append('file', new File([bytes.slice()], form?.fileName ?? '', { type: file.mimeType }));
  const { 'Content-Type': _, ...others } = headers ?? {};
  onProgress?.(bytes.length + 900, bytes.length + 900);
  signal?.throwIfAborted();
  const reply = await fetch(url, { method: 'POST', headers: others, body });
  return { status: reply.status, body: await reply.text() };
}
const sent = vi.mocked(upload);
beforeEach(() => {
  sent.mockClear();
  sent.mockImplementation(send);
});

const MEBIBYTE = 1024 * 1024;
const owner = { contextId: 7, contextType: 4, attachmentId: 0 };

async function start(size: number, more: Partial<ChunkedUpload> = {}) {
  const bytes = new Uint8Array(size).map((_, index) => (index * 7919) >> 5);
  await files.writeBytes('/documents/a', bytes);
  const signal = new AbortController().signal;
  const request = { uri: '/documents/a', fileName: 'My_Clip.mp4', mimeType: 'video/mp4', signal, ...more };
  return { bytes, sending: uploadInChunks(request) };
}
const fieldsOf = (name: string) =>
  sent.mock.calls.map(([{ url }]) => new URL(url).searchParams.get(`resumable${name}`));

it.each<[string, number, Partial<ChunkedUpload>, string[]]>([
  ['the file service', 2 * MEBIBYTE + 500, {}, ['1048576', '1048576', '500']],
  ['the file service, without a rest', 2 * MEBIBYTE, {}, ['1048576', '1048576']],
  ['the video service', 6 * MEBIBYTE, { useVideoService: true }, ['5242880', '1048576']],
  ['the file service as a profile picture', 9, { formName: 'photo', isProfilePicture: true }, ['9']],
])('sends all bytes of a file to %s', async (_, size, more, lengths) => {
  const progress: number[] = [];
  const { bytes, sending } = await start(size, { ...more, onProgress: (done) => progress.push(done) });
  const reply = await completeUpload({ ...(await sending), ...owner });
  const stored = await fetch(reply.url ?? '');
  expect(Buffer.compare(Buffer.from(await stored.arrayBuffer()), bytes)).toBe(0);
  expect(reply).toMatchObject({ contextId: 7, contextType: 4, fileName: more.formName ?? 'My_Clip.mp4' });
  expect(fieldsOf('ChunkSize')).toEqual(lengths);
  expect(fieldsOf('Identifier')[0]).toBe(`${size}-My_Clipmp4`);
  expect(progress.at(-1)).toBe(size);
});

it('stops when the server refuses a chunk or the user cancels, and refuses an empty file', async () => {
  sent.mockResolvedValueOnce({ status: 201, body: '{}' });
  await expect((await start(2 * MEBIBYTE)).sending).rejects.toThrow('refused chunk 1 of 2: 201');
  sent.mockResolvedValueOnce({ status: 200, body: '<html>Please sign on</html>' });
  await expect((await start(2 * MEBIBYTE)).sending).rejects.toThrow('Chunk 1 of 2 did not reach');

  const cancelled = new AbortController();
  sent.mockClear();
  const { sending } = await start(3 * MEBIBYTE, {
    signal: cancelled.signal,
    onProgress: (done) => done > 0 && cancelled.abort(),
  });
  await expect(sending).rejects.toMatchObject({ name: 'AbortError' });
  expect(sent).toHaveBeenCalledTimes(1);

  await expect((await start(0)).sending).rejects.toThrow('empty');
});

it('sends a chunk again that has failed while people looked at another app, and no other', async () => {
  const listeners = new Set<() => void>();
  const look = vi.mocked(wasAwaySince).mockReturnValue(true);
  vi.spyOn(appState, 'current').mockReturnValue('background');
  vi.spyOn(appState, 'onReturn').mockImplementation((listener) => {
    listeners.add(listener);
    return () => undefined;
  });
  sent.mockImplementationOnce(send).mockRejectedValueOnce(new Error('no network'));
  const { bytes, sending } = await start(2 * MEBIBYTE);
  await vi.waitFor(() => expect(listeners.size).toBe(1));
  expect(sent).toHaveBeenCalledTimes(2);
  for (const comeBack of listeners) comeBack();
  const reply = await completeUpload({ ...(await sending), ...owner });
  const stored = await fetch(reply.url ?? '');
  expect(Buffer.compare(Buffer.from(await stored.arrayBuffer()), bytes)).toBe(0);
  expect(fieldsOf('ChunkNumber')).toEqual(['1', '2', '2']);

  // The server has the chunk, and accepts none twice.
  vi.spyOn(appState, 'current').mockReturnValue('active');
  sent.mockClear();
  sent.mockImplementationOnce(send).mockImplementationOnce(async (request) => {
    await send(request);
    throw new Error('no network');
  });
  await expect((await start(2 * MEBIBYTE)).sending).resolves.toBeTruthy();
  expect(fieldsOf('ChunkNumber')).toEqual(['1', '2', '2', '1', '2']);

  look.mockReturnValue(false);
  sent.mockRejectedValueOnce(new Error('no network'));
  await expect((await start(9)).sending).rejects.toThrow('no network');
});
