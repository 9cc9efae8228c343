import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { files } from '../../platform/files';
import { session } from '../session/session';
import { Utilities } from '../utilities/Utilities';
import { downloadAsBase64 } from './downloadAsBase64';
import { SimpleFileHelper } from './SimpleFileHelper';

const server = fakeServer();
beforeEach(() => {
  session.storeUserToken('token');
  session.setAppUser({ userId: 7, dbPointer: 'acme', applicationSettings: [] } as any);
});

it.each([
  ['/a/my  file.v2.pdf', 'my_file_v2.pdf'],
  ['/a/my file.pdf?x=1', 'my file.pdf'],
  ['/a/..', '__'],
  [`/a/${'%D0%9F'.repeat(50)}.pdf`, `0_9F${'_D0_9F'.repeat(32)}.pdf`],
  [null, ''],
])('reads the file name in the path %s: "%s"', (path, name) => {
  expect(SimpleFileHelper.getFileNameFromPath(path)).toBe(name);
});

it.each([
  ['photo', 'image/jpeg', true, 'photo.jpg'],
  ['clip', 'video/quicktime', true, 'clip.mov'],
  ['clip.raw', 'video/mp4', true, 'clip.raw.mp4'],
  ['scan.PDF', '', true, 'scan.PDF'],
  ['prices.csv', 'text/comma-separated-values', true, 'prices.csv'],
  ['plan.ods', 'application/vnd.oasis.opendocument.spreadsheet', true, 'plan.ods'],
  ['turbine.dwg', '', true, 'turbine.dwg'],
  ['scan', '', false, 'scan'],
])('adds the extension to the file name "%s" of the type "%s"', (fileName, type, isComplete, completed) => {
  const file = { uri: '', fileName, type };
  expect(SimpleFileHelper.checkAndAddExtensionToFileName(file)).toBe(isComplete);
  expect(file.fileName).toBe(completed);
});

it.each([
  ['https://korval.in/a/b?c=d', true],
  ['http://192.168.1.255:80/x', true],
  ['https://korval', false],
  ['http://1.2.3.256', false],
  ['HTTPS://korval.in', false],
  ['https://korval.in/a b', false],
])('tells whether %s is a web address', (text, isValid) => {
  expect(SimpleFileHelper.validURL(text)).toBe(isValid);
});

it('formats file sizes and reads the file name in a header', () => {
  expect([0, 1024, 1536, 1048576].map((bytes) => SimpleFileHelper.formatBytes(bytes))).toEqual([
    '0 Bytes',
    '1 KB',
    '1.5 KB',
    '1 MB',
  ]);
  const header = 'attachment; filename="my; report.pdf"; size=3';
  expect(SimpleFileHelper.getFileNameFromContentDisposition(header)).toBe('my; report.pdf');
  expect(SimpleFileHelper.getFileNameFromContentDisposition('inline; filename=a.pdf')).toBe('');
});

it('describes the upload of a chunk, and sends the access token to the own servers only', () => {
  const chunk = (url: string) =>
    SimpleFileHelper.getResumableUploadInfo(7000, 'a&b.png', 'image/png', 2, 2000, 2, '7000-a', 't', url);
  const { api, header, data } = chunk('https://api.test/up');
  const query = Object.fromEntries(new URL(api).searchParams);
  expect(query).toEqual(Object.fromEntries(data.map((field) => [field.name, field.data])));
  expect(query).toMatchObject({
    resumableChunkSize: '2000',
    resumableCurrentChunkSize: '7000',
    resumableFilename: 'a&b.png',
  });
  expect(header).toMatchObject({ 'Access-Token': 'token', contextType: '14' });
  expect(chunk('https://elsewhere.test/up').header).not.toHaveProperty('Access-Token');
});

it('gives each saved attachment a free name, and says when a download failed', async () => {
  const said = server.showSnackbar;
  server.answer('', 'text');
  const file = { attachmentId: 3, fileUrl: 'https://cdn.test/a/notes.pdf' };
  SimpleFileHelper.downloadAttachedFile(file);
  SimpleFileHelper.downloadAttachedFile(file);
  await vi.waitFor(async () =>
    expect(await files.list(`${files.downloadsDirectory}/Korval`)).toEqual(['notes (1).pdf', 'notes.pdf']),
  );
  expect(server.sent[0].url).toBe('https://api.test/api/fileattachment/downloadAttachment/3/acme/7');

  server.refuse('');
  await vi.waitFor(() => expect(said).toHaveBeenCalledTimes(4));
  SimpleFileHelper.downloadAttachedFile(file);
  await vi.waitFor(() => expect(said).toHaveBeenCalledTimes(6));
  expect(said.mock.lastCall?.[0].duration).toBe(6000);
  SimpleFileHelper.downloadAttachedFile({ ...file, fileExtension: 'exe' });
  expect(said).toHaveBeenCalledTimes(7);
  expect(server.sent).toHaveLength(3);
});

const hostile = 'https://api.test/api/team/deleteTeam/3';
const plan = { attachmentId: 3, fileUrl: 'https://cdn.test/a/plan.pdf' };
const { downloadAttachment, downloadAttachedFile, getAvailableAdaptiveStreams } = SimpleFileHelper;

it.each([
  ['a file by its id', 'token', () => downloadAttachment(plan)],
  ['a file', undefined, () => downloadAttachment({ ...plan, consumableUrl: hostile })],
  ['a form’s file', undefined, () => downloadAttachedFile({ ...plan, consumableUrl: hostile })],
  ['a PDF', undefined, () => Utilities.downloadPdf(hostile, 'plan.pdf')],
  ['a team’s picture', undefined, () => downloadAsBase64(hostile)],
  ['a video’s sizes', undefined, () => getAvailableAdaptiveStreams(hostile)],
])('sends the session only to an address that no record has: %s', async (_, token, fetchFile) => {
  server.answer('', '#EXTM3U');
  await fetchFile();
  await vi.waitFor(() => expect(server.sent).toHaveLength(1));
  expect(server.sent[0].headers['Access-Token']).toBe(token);
});
