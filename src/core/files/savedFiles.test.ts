import { expect, it, vi } from 'vitest';
import { files } from '../../platform/files';
import { PlatformHelper } from '../device/PlatformHelper';
import { deleteEarlierDownloads, openedDownloads } from './savedFiles';

it('deletes downloads of earlier days, and nothing that the app itself needs', async () => {
  const folder = files.documentsDirectory;
  const write = async (...names: string[]) => {
    for (const name of names) await files.writeText(`${folder}/${name}`, 'content');
  };
  const own = ['.7-acme/p9/film.mp4', 'acme.pdf/photo.jpg', 'korval_offline.db'];
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() - 24 * 3_600_000);
  await write('certificate.jpg', 'Report.XLSX', ...own);
  now.mockRestore();
  await write('today.pdf');
  await deleteEarlierDownloads();
  expect(await files.list(folder)).toEqual(['.7-acme', 'acme.pdf', 'korval_offline.db', 'today.pdf']);

  // A logout deletes today's downloads, too, but only on iPhones: elsewhere, downloads have their own folder.
  expect(await openedDownloads()).toEqual([]);
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  expect(await openedDownloads()).toEqual([`${folder}/today.pdf`]);
});
