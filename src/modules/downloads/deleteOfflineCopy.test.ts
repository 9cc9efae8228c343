import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { files } from '../../platform/files';
import { deleteOfflineCopy } from './deleteOfflineCopy';

beforeEach(async () => {
  signInWith({}, { userName: 'mila', userId: 7, dbPointer: 'A', allowOffline: () => true });
  vi.spyOn(LogHelper, 'logError').mockResolvedValue(undefined as any);
});
afterEach(() => vi.restoreAllMocks());

const urls = ['https://x.org/1/a.pdf', 'https://x.org/1/b.mp4'];
const keep = (fileUrls: unknown) => OfflineHelper.persistModuleData('mila', { moduleId: 1 }, fileUrls);
const isKept = async () => (await OfflineHelper.retrieveModuleDataForUser('mila')).length > 0;

it('deletes the files, then the copy', async () => {
  const path = AppHelper.getFileBlobFromUrl(urls[0]);
  await files.writeText(path, 'x');
  await keep([{ urls }]);
  expect(await deleteOfflineCopy(1)).toBe(true);
  expect([await files.exists(path), await isKept()]).toEqual([false, false]);
});

it('keeps a video that another module’s copy shares, until that copy is deleted, too', async () => {
  const [document, film] = urls;
  const paths = urls.map(AppHelper.getFileBlobFromUrl);
  for (const path of paths) await files.writeText(path, 'x');
  const whatIsThere = () => Promise.all(paths.map(files.exists));
  await keep([{ urls }]);
  await OfflineHelper.persistModuleData('mila', { moduleId: 2 }, [{ urls: [film] }]);
  expect(await deleteOfflineCopy(2)).toBe(true);
  expect(await whatIsThere()).toEqual([true, true]);
  await OfflineHelper.persistModuleData('mila', { moduleId: 2 }, [{ urls: [document] }]);
  expect(await deleteOfflineCopy(1)).toBe(true);
  expect(await whatIsThere()).toEqual([true, false]);
  await deleteOfflineCopy(2);
});

it.each([
  ['one of two files cannot be deleted', [{ urls }], 1, true],
  ['no file can be deleted', [{ urls }], 2, false],
  ['there are no files', [], 0, true],
  ['the list is unreadable', 'oops', 0, true],
])('removes the copy or keeps it when %s', async (_, list, failures, isRemoved) => {
  await keep(list);
  const remove = vi.spyOn(files, 'delete').mockResolvedValue();
  for (let count = 0; count < failures; count++) remove.mockRejectedValueOnce(new Error('in use'));
  expect(await deleteOfflineCopy(1)).toBe(isRemoved);
  expect(await isKept()).toBe(!isRemoved);
});
