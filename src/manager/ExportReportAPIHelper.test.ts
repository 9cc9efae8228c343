import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { session } from '../core/session/session';
import { files } from '../platform/files';
import { shareSheet } from '../platform/shareSheet';
import { ExportReportAPIHelper as reports } from './ExportReportAPIHelper';

const server = fakeServer({
  analyticsMicroServiceAPIUrl: 'https://analytics.test/',
  analyticsDotNet5MicroServiceAPIUrl: 'https://widgets.test/',
});
const folder = `${files.downloadsDirectory}/Korval`;

beforeEach(() => {
  signInWith({}, { userId: 7, userName: 'ann & co' });
  vi.useFakeTimers({ now: 0 });
  vi.spyOn(shareSheet, 'openFile').mockResolvedValue(true);
});
afterEach(() => vi.useRealTimers());

const workbook = { exportStatus: 3, fileUrl: 'https://files.test/a/report.xlsx?signature=1' };

it('waits until the server has built a report, and saves it', async () => {
  server.answer('downloadLearnerModuleAnalytics', { exportStatus: 1, exportToken: 'a/b' });
  server.answer('exportToken=a%2Fb', { exportStatus: 2, exportToken: 'c' });
  server.answer('exportToken=c', workbook);
  server.answer('files.test', 'PK…');
  const saved = reports.downloadLearnerModuleAnalytics(7);
  await vi.advanceTimersByTimeAsync(1999);
  expect(server.sent).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(2001);
  expect(await saved).toEqual({ path: `${folder}/report-4000.xlsx`, status: 200 });
  expect(await files.readText(`${folder}/report-4000.xlsx`)).toBe('PK…');
  expect(new URL(server.sent[0].url).searchParams.get('userName')).toBe('ann & co');
  expect(server.bodyOf('downloadLearnerModuleAnalytics').fileName).toMatch(
    /^Learner.*-\d\d-\d\d-\d{4}\.xlsx$/,
  );
});

it('gives a report that was still being built at a logout to nobody', async () => {
  session.storeUserToken('token');
  server.answer('artifactByUsers/summary', { exportStatus: 2, exportToken: 't' });
  server.answer('getExportTokenStatus', workbook);
  server.answer('files.test', 'PK…');
  void reports.downloadArtefactModuleAnalytics(7);
  await vi.advanceTimersByTimeAsync(1000);
  session.forgetUserToken();
  await vi.advanceTimersByTimeAsync(2000);
  expect(server.sent).toHaveLength(1);
});

it.each([
  ['the server gives it up', { exportStatus: 4 }, null],
  ['the answer is empty', null, null],
  ['a finished report has no address', { exportStatus: 3 }, null],
  ['it can’t be followed', { exportStatus: 1, exportToken: 't' }, null],
  ['it never ends', { exportStatus: 2, exportToken: 't' }, { exportStatus: 2, exportToken: 't' }],
  ['a page comes in its place', workbook, null],
])('fails when %s', async (_, started, next) => {
  server.answer('artifactByUsers/summary', started);
  server.answer('getExportTokenStatus', next);
  server.answer('files.test', '<html>');
  const failed = expect(reports.downloadArtefactModuleAnalytics(7)).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(11 * 60_000);
  await failed;
  expect(server.sent.length).toBeLessThan(302);
});
