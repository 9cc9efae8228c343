import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import * as saved from '../core/files/savedFiles';
import * as downloads from '../core/requests/downloads';
import { files } from '../platform/files';
import * as cookies from '../platform/pageCookies';
import { openPageFile } from './openPageFile';

vi.mock('../core/files/savedFiles');
vi.mock('../core/requests/downloads');
vi.mock('../platform/pageCookies');
fakeServer();

const url = 'https://x.test/files/My%20plan.pdf?id=5';
const open = (signal = new AbortController().signal) => openPageFile(url, signal);
const answer = (headers: Record<string, string>) =>
  vi
    .mocked(downloads.download)
    .mockImplementation(async ({ path }) => ({ ok: true, status: 200, path, headers }));
const shown = () => vi.mocked(saved.showSavedFile).mock.calls.map(([path]) => path.split('/').at(-1));

beforeEach(() => {
  vi.resetAllMocks();
  vi.spyOn(files, 'move').mockResolvedValue();
  vi.mocked(cookies.pageCookies).mockResolvedValue('session=1');
});

it.each([
  [{}, 'My_plan.pdf'],
  [{ 'Content-Disposition': 'attachment; filename="a/../Grades 1.xlsx"' }, 'Grades_1.xlsx'],
  [{ 'content-disposition': "attachment; filename*=UTF-8''Re%CC%81sum%C3%A9.pdf" }, 'Re_sum_.pdf'],
  [{ 'content-disposition': 'attachment; filename=plan', 'Content-Type': 'application/pdf' }, 'plan.pdf'],
  [{ 'content-disposition': 'attachment; filename="plan/"', 'Content-Type': 'application/pdf' }, 'file.pdf'],
])('opens a file that needs the page’s cookies, with the name from %o', async (headers, name) => {
  answer(headers as Record<string, string>);
  expect(await open()).toBe(true);
  expect(vi.mocked(downloads.download).mock.lastCall![0].headers).toEqual({ Cookie: 'session=1' });
  expect(shown()).toEqual([name]);
});

it('leaves a file to the browser if it needs no cookies, is an event, or if a page comes in its place', async () => {
  answer({ 'Content-Type': 'text/html; charset=utf-8' });
  expect(await open()).toBe(false);
  answer({ 'Content-Type': 'text/calendar; charset=utf-8' });
  expect(await open()).toBe(false);
  vi.mocked(cookies.pageCookies).mockResolvedValue('');
  expect(await open()).toBe(false);
  expect(downloads.download).toHaveBeenCalledTimes(2);
  expect(shown()).toEqual([]);
});

it('opens nothing after the page has closed', async () => {
  answer({});
  expect(await open(AbortSignal.abort())).toBe(true);
  expect(shown()).toEqual([]);
});
