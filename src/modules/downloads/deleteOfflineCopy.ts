import { AppHelper } from '../../core/AppHelper';
import { readRecord } from '../../core/lib/readValues';
import { OfflineHelper, type OfflineModuleRow } from '../../core/offline/OfflineHelper';
import { pathsOfCopy } from '../../core/offline/pathsOfCopy';
import { logFailure } from '../../models/logFailure';
import { files } from '../../platform/files';

const isDeleted = async (path: string): Promise<boolean> => {
  try {
    await files.delete(path);
    return true;
  } catch (failure) {
    logFailure('Offline copy', failure);
    return false;
  }
};

type FileList = Pick<OfflineModuleRow, 'fileUrls'>;

/**
 * Deletes the files of a copy, except those that other copies also list: modules may share a video. Returns
 * for each file whether it was deleted.
 */
export async function deleteFilesOf(copy: FileList, others: FileList[]): Promise<boolean[]> {
  const shared = new Set(others.flatMap(pathsOfCopy));
  return Promise.all(
    pathsOfCopy(copy)
      .filter((path) => !shared.has(path))
      .map(isDeleted),
  );
}

/**
 * Deletes the downloaded copy of a module, and returns whether it is gone. A copy that lacks a single file is
 * useless, so it is kept only if none of its files could be deleted.
 */
export async function deleteOfflineCopy(moduleId: number): Promise<boolean> {
  const copies = await OfflineHelper.retrieveModuleDataForUser(AppHelper.getAppUser().userName);
  const copy = copies.find(({ moduleData }) => readRecord(moduleData).moduleId === moduleId);
  if (!copy) return false;
  const results = await deleteFilesOf(
    copy,
    copies.filter((other) => other !== copy),
  );
  if (results.length > 0 && !results.includes(true)) return false;
  return OfflineHelper.removeModule(moduleId);
}
