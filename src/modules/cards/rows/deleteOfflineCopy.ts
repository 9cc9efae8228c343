import { AppHelper } from '../../../core/AppHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { readList, readRecord } from '../../../core/lib/readValues';
import { OfflineHelper } from '../../../core/offline/OfflineHelper';
import { logFailure } from '../../../models/logFailure';
import { files } from '../../../platform/files';

const isDeleted = async (path: string): Promise<boolean> => {
  try {
    await files.delete(path);
    return true;
  } catch (failure) {
    logFailure('Offline copy', failure);
    return false;
  }
};

/**
 * Deletes what was downloaded for a module. Whether the copy is gone: one file less makes it useless, so only a
 * copy of which nothing could be deleted stays.
 */
export async function deleteOfflineCopy(moduleId: number): Promise<boolean> {
  const copies = await OfflineHelper.retrieveModuleDataForUser(AppHelper.getAppUser().userName);
  const copy = copies.find(({ moduleData }) => readRecord(moduleData).moduleId === moduleId);
  if (!copy) return false;
  const paths = readList(parseJson(copy.fileUrls))
    .flatMap((group) => readList<string>(group?.urls))
    .map((url) => AppHelper.getFileBlobFromUrl(url))
    .filter(Boolean);
  const results = await Promise.all(paths.map(isDeleted));
  if (results.length > 0 && !results.includes(true)) return false;
  return OfflineHelper.removeModule(moduleId);
}
