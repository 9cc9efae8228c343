import { files } from '../../platform/files';
import { shareSheet } from '../../platform/shareSheet';
import { PlatformHelper } from '../device/PlatformHelper';
import { AppShare } from '../utilities/AppShare';

/** Where files that people keep lie. */
export const savedFilesFolder = () =>
  PlatformHelper.isiOS() ? files.documentsDirectory : `${files.downloadsDirectory}/Korval`;

/** The system's preview of a file has its own way to share it. */
export async function showSavedFile(path: string, mimeType: string, message?: string): Promise<void> {
  if (PlatformHelper.isiOS() && (await shareSheet.openFile(path, mimeType))) return;
  AppShare.share({
    content: { url: path, message },
    shouldOpenInAndroid: true,
    mimeTypeForAndroid: mimeType,
  });
}
