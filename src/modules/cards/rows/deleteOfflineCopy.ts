import { AppHelper } from '../../../core/AppHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { readList, readRecord } from '../../../core/lib/readValues';
import { OfflineHelper, type OfflineModuleRow } from '../../../core/offline/OfflineHelper';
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

type FileList = Pick<OfflineModuleRow, 'fileUrls'>;

const pathsOf = ({ fileUrls }: FileList): string[] =>
  readList(parseJson(fileUrls))
    .flatMap((group) => readList<string>(group?.urls))
    .map((url) => AppHelper.getFileBlobFromUrl(url))
    .filter(Boolean);

/** Modules may share a film: what the others list, too, stays. Answers for each file whether it is gone. */
export async function deleteFilesOf(copy: FileList, others: FileList[]): Promise<boolean[]> {
  const shared = new Set(others.flatMap(pathsOf));
  return Promise.all(
    pathsOf(copy)
      .filter((path) => !shared.has(path))
      .map(isDeleted),
  );
}

/**
 * Deletes what was downloaded for a module. Whether the copy is gone: one file less makes it useless, so only a
 * copy of which nothing could be deleted stays.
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
