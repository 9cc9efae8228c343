import { afterEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { files } from '../../platform/files';
import { deleteLeftovers } from './deleteLeftovers';

const DAY = 24 * 60 * 60 * 1000;
afterEach(() => void vi.useRealTimers());

it.each([
  ['deletes only what no copy needs', [{ urls: ['https://x.org/Übung/kept.mp4'] }], ['kept.mp4', 'new.mp4']],
  ['deletes nothing while the list of a copy is lost', '[]', ['kept.mp4', 'new.mp4', 'old.mp4.part']],
])('%s, after a week, and leaves other people’s files alone', async (_, fileUrls, left) => {
  signInWith({}, { userName: 'mila', userId: 7, dbPointer: 'A', allowOffline: () => true });
  await OfflineHelper.persistModuleData('mila', { moduleId: 1 }, fileUrls);
  // Some phones list the folder's name in this form.
  const folder = `/documents/.7-A/${'Übung'.normalize('NFD')}`;
  vi.useFakeTimers({ toFake: ['Date'] });
  for (const path of [`${folder}/kept.mp4`, `${folder}/old.mp4.part`, '/documents/.8-A/x/old.mp4']) {
    await files.writeText(path, 'video');
  }
  vi.setSystemTime(Date.now() + 6 * DAY);
  await files.writeText(`${folder}/new.mp4`, 'video');
  await deleteLeftovers();
  expect(await files.list(folder)).toHaveLength(3);
  vi.setSystemTime(Date.now() + 2 * DAY);
  await deleteLeftovers();
  expect(await files.list(folder)).toEqual(left);
  expect(await files.exists('/documents/.8-A/x/old.mp4')).toBe(true);
});
