import { files } from '../../platform/files';
import { shareSheet } from '../../platform/shareSheet';
import { AppHelper } from '../AppHelper';
import { PlatformHelper } from '../device/PlatformHelper';
import { AppShare } from '../utilities/AppShare';

/** The folder for files that people save on their device. */
export const savedFilesFolder = () =>
  PlatformHelper.isiOS() ? files.documentsDirectory : `${files.downloadsDirectory}/Korval`;

/**
 * Deletes what was downloaded on earlier days to be opened or shared: people can't reach an iPhone's documents
 * folder. The app's own data lies there, too, in folders or as files of other types.
 */
export async function deleteEarlierDownloads(): Promise<void> {
  const folder = files.documentsDirectory;
  const today = new Date().setHours(0, 0, 0, 0);
  for (const name of await files.list(folder)) {
    if (!AppHelper.getFileMimeType(name)) continue;
    const { isDirectory, modifiedAt } = await files.info(`${folder}/${name}`);
    if (!isDirectory && modifiedAt && modifiedAt < today) await files.delete(`${folder}/${name}`);
  }
}

/** Opens a saved file: on iOS in the system's preview, on Android in an app for its type. */
export async function showSavedFile(path: string, mimeType: string, message?: string): Promise<void> {
  if (PlatformHelper.isiOS() && (await shareSheet.openFile(path, mimeType))) return;
  AppShare.share({
    content: { url: path, message },
    shouldOpenInAndroid: true,
    mimeTypeForAndroid: mimeType,
  });
}
