import { files } from '../../platform/files';
import { shareSheet } from '../../platform/shareSheet';
import { PlatformHelper } from '../device/PlatformHelper';
import { AppShare } from '../utilities/AppShare';

/** The folder for files that people save on their device. */
export const savedFilesFolder = () =>
  PlatformHelper.isiOS() ? files.documentsDirectory : `${files.downloadsDirectory}/Korval`;

/** Opens a saved file: on iOS in the system's preview, on Android in an app for its type. */
export async function showSavedFile(path: string, mimeType: string, message?: string): Promise<void> {
  if (PlatformHelper.isiOS() && (await shareSheet.openFile(path, mimeType))) return;
  AppShare.share({
    content: { url: path, message },
    shouldOpenInAndroid: true,
    mimeTypeForAndroid: mimeType,
  });
}
