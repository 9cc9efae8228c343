import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { type DownloadItem, OfflineHelper } from '../../core/offline/OfflineHelper';
import { LearnerModule } from '../../models/module/LearnerModule';
import { files } from '../../platform/files';
import { QuizParticipantApi } from '../quiz/QuizParticipantApi';
import { useModuleDownload } from './useModuleDownload';

const server = fakeServer();
const activities = [
  { activityId: 1, activityType: 1 },
  { activityId: 2, activityType: 8 },
  { activityId: 3, activityType: 3 },
];
let moduleId = 0;

beforeEach(() => {
  moduleId++;
  vi.spyOn(OfflineHelper, 'downloadFiles').mockResolvedValue(true);
  allowReattempts(0);
  signInWith({}, { userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  server.answer('getModuleWithActivitiesForLearner', { moduleId, moduleType: 1, activities });
  server.answer('getDocumentActivityDetails/1/', {
    convertedPagesInfo: [{ pageUrl: 'a', previewUrl: 'a' }, { pageUrl: 'b' }],
    cumulativeFileSize: 8,
  });
  server.answer('getVideoActivityDetails/2/', { originalUrl: 'film', cumulativeFileSize: 5 });
});

const allowReattempts = (reattemptsAllowed: number) =>
  vi
    .spyOn(QuizParticipantApi, 'retrieveQuizForParticipant')
    .mockResolvedValue({ quizSettings: { reattemptsAllowed, isProctoredQuiz: false } } as any);

const failWith = (failure: Error) =>
  vi.mocked(OfflineHelper.downloadFiles).mockImplementation(async (_files, _isStale, handleFailure) => {
    handleFailure?.(failure);
    return false;
  });

async function openPage(listed: object[] = activities) {
  const module = new LearnerModule({ moduleId, moduleType: 1, name: 'Ropes', activities: listed as any });
  const { result } = renderHook(() => useModuleDownload(module, 'cover.png'));
  await act(async () => void (await OfflineHelper.retrieveModuleDataForUser('mila')));
  return result;
}
const take = (page: Awaited<ReturnType<typeof openPage>>) =>
  act(async () => {
    page.current.onPressDownloadIcon();
    await vi.waitFor(() => expect(server.showSnackbar).toHaveBeenCalled());
  });
const said = () => server.showSnackbar.mock.calls.map(([{ text }]) => text).join();

it('downloads a module with its files, and offers a new download once the module has changed', async () => {
  const page = await openPage();
  await take(page);
  expect(said()).toContain('now available offline');
  expect(page.current).toMatchObject({ isDisableDownloadIcon: true, showDownloadSpinner: false });
  const [copy] = await OfflineHelper.retrieveModuleDataForUser('mila');
  const files: Required<DownloadItem>[] = JSON.parse(copy.fileUrls);
  expect(files.map(({ urls, cumulativeFileSize }) => [...urls, cumulativeFileSize])).toEqual([
    ['cover.png', 'cover_Poster_Mobile.png', 0],
    ['a', 4],
    ['b', 8],
    ['film', 5],
  ]);
  expect((await openPage()).current.isDisableDownloadIcon).toBe(true);
  const changed = (await openPage(activities.slice(1))).current;
  expect([changed.isDisableDownloadIcon, changed.downloadIconSource]).toEqual([false, 'replaySVG']);
});

it('downloads a changed module again, and deletes the files that it no longer has', async () => {
  await take(await openPage());
  const pathOf = (name: string) => `/documents/.${AppHelper.getAppUser().userId}-acme/m${moduleId}/${name}`;
  const address = (name: string) => `https://x.org/m${moduleId}/${name}`;
  const names = ['old.mp4', 'same.mp4', 'shared.mp4'];
  const list = (listed: string[]) => JSON.stringify([{ urls: listed.map(address) }]);
  await OfflineHelper.persistModuleData('mila', { moduleId }, list(names));
  await OfflineHelper.persistModuleData('mila', { moduleId: 9000 }, list(['shared.mp4']));
  for (const name of names) await files.writeText(pathOf(name), 'film');
  server.answer('getModuleWithActivitiesForLearner', { moduleId, activities: activities.slice(1) });
  server.answer('getVideoActivityDetails/2/', { originalUrl: address('same.mp4') });
  server.showSnackbar.mockClear();
  await take(await openPage(activities.slice(1)));
  expect(said()).toContain('now available offline');
  expect(await Promise.all(names.map((name) => files.exists(pathOf(name))))).toEqual([false, true, true]);
});

it.each([
  ['in the app’s language', {}, 2],
  ['opened last', { isInProgress: true, lastAccessedDate: '2026-01-01T00:00:00Z' }, 1],
])('asks last for the language version that is %s', async (_, french, last) => {
  const version = (activityId: number, contentLanguage: string, more = {}) => ({
    activityId,
    activityType: 1,
    mappingMetadata: JSON.stringify({ groupId: '1', contentLanguage }),
    ...more,
  });
  const versions = [version(1, 'fr', french), version(2, 'en'), version(3, 'de')];
  server.answer('getModuleWithActivitiesForLearner', { moduleId, moduleType: 1, activities: versions });
  server.answer('getDocumentActivityDetails', { convertedPagesInfo: [{ pageUrl: 'a' }] });
  await take(await openPage(versions));
  const asked = server.lines().filter((line) => line.includes('getDocumentActivityDetails'));
  expect(asked).toHaveLength(3);
  expect(asked.at(-1)).toContain(`getDocumentActivityDetails/${last}/`);
});

it('downloads a module whose cover cannot be loaded', async () => {
  vi.mocked(OfflineHelper.downloadFiles).mockImplementation(
    async (files) => !files.some(({ urls }) => urls[0].startsWith('cover')),
  );
  const page = await openPage();
  await take(page);
  expect(said()).toContain('now available offline');
});

it.each([
  ['a quiz that can be tried again', 'need an internet connection', () => allowReattempts(2)],
  [
    'files that did not arrive',
    'failed',
    () => vi.spyOn(OfflineHelper, 'downloadFiles').mockResolvedValue(false),
  ],
  ['a full phone', 'enough space', () => failWith(new Error('ENOSPC (No space left on device)'))],
  ['a full browser', 'enough space', () => failWith(new DOMException('Too much', 'QuotaExceededError'))],
  [
    'a copy that can’t be stored',
    'failed',
    () => vi.spyOn(OfflineHelper, 'persistModuleData').mockResolvedValue(false),
  ],
  ['a server that fails', 'failed', () => server.refuse('getVideoActivityDetails')],
])('says that a module could not be downloaded, with %s', async (_, message, hinder) => {
  hinder();
  const page = await openPage();
  await take(page);
  expect(said()).toContain(message);
  expect(page.current).toMatchObject({ isDisableDownloadIcon: false, showDownloadSpinner: false });
});

it('keeps a download during which a link has signed the same person in again', async () => {
  vi.mocked(OfflineHelper.downloadFiles).mockImplementation(async () => {
    signInWith({}, { userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
    return true;
  });
  await take(await openPage());
  expect(said()).toContain('now available offline');
});

it('stores and shows nothing once another person has signed in during the download', async () => {
  const page = await openPage();
  const files = vi.mocked(OfflineHelper.downloadFiles).mockImplementation(async () => {
    signInWith({}, { userName: 'kofi', dbPointer: 'acme', allowOffline: () => true });
    return true;
  });
  await act(async () => {
    page.current.onPressDownloadIcon();
    await vi.waitFor(() => expect(files).toHaveBeenCalled());
  });
  await vi.waitFor(() => expect(page.current.showDownloadSpinner).toBe(false));
  expect(await OfflineHelper.retrieveModuleDataForUser('kofi')).toEqual([]);
  expect(server.showSnackbar).not.toHaveBeenCalled();
});

it('offers no download if an activity needs a connection', async () => {
  expect((await openPage([...activities, { activityId: 4, activityType: 6 }])).current.hideDownloadIcon).toBe(
    true,
  );
});
