import { files } from '../../platform/files';
import { shareSheet } from '../../platform/shareSheet';
import { AppHelper } from '../AppHelper';
import { PlatformHelper } from '../device/PlatformHelper';
import { AppShare } from '../utilities/AppShare';

/** The folder for files that people save on their device. */
export const savedFilesFolder = () =>
  PlatformHelper.isiOS() ? files.documentsDirectory : `${files.downloadsDirectory}/Korval`;

/**
 * What an iPhone has downloaded to be opened or shared. The app's own data is in the same place, in folders
 * or as files of other types.
 */
async function findDownloads() {
  const folder = files.documentsDirectory;
  const paths = (await files.list(folder))
    .filter((name) => AppHelper.getFileMimeType(name))
    .map((name) => `${folder}/${name}`);
  const found = await Promise.all(paths.map(async (path) => ({ path, ...(await files.info(path)) })));
  return found.filter(({ isDirectory }) => !isDirectory);
}

/** A host app may keep its own files in the same folder. */
export const openedDownloads = async (): Promise<string[]> =>
  PlatformHelper.isiOS() && !AppHelper.isInAppIntegration()
    ? (await findDownloads()).map(({ path }) => path)
    : [];

/** Deletes the downloads of earlier days: people can't reach an iPhone's documents folder. */
export async function deleteEarlierDownloads(): Promise<void> {
  const today = new Date().setHours(0, 0, 0, 0);
  for (const { path, modifiedAt } of await findDownloads()) {
    if (modifiedAt && modifiedAt < today) await files.delete(path);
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
