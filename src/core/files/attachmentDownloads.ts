import { numberedName } from '../../platform/filePaths';
import { files } from '../../platform/files';
import { phoneDownloads } from '../../platform/phoneDownloads';
import { AppHelper } from '../AppHelper';
import { PlatformHelper } from '../device/PlatformHelper';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { urlPart } from '../lib/urlPart';
import { showSnackbar } from '../notices';
import { download } from '../requests/downloads';
import { showFailure } from '../showFailure';
import { CurrentTheme } from '../theme/CurrentTheme';
import { AppShare } from '../utilities/AppShare';
import { downloadHeaders } from './downloadHeaders';
import { fileNames } from './fileNames';
import { savedFilesFolder, showSavedFile } from './savedFiles';

export interface Attachment {
  attachmentId?: number | string;
  fileId?: number | string;
  fileUrl: string;
  /** Such as "pdf", without a dot. */
  fileExtension?: string;
  /** An address from which the file can be downloaded directly. */
  consumableUrl?: string;
}

const texts = () => CurrentLanguage.Language.common;

function attachmentUrl(file: Attachment, kind: string): string {
  if (file.consumableUrl) return file.consumableUrl;
  const { dbPointer, userId } = AppHelper.getAppUser();
  const path = [kind, 'downloadAttachment', file.attachmentId || file.fileId, dbPointer, userId];
  return AppHelper.getApiUrl(`api/${path.map(urlPart).join('/')}`);
}

const claimed = new Set<string>();

/** Adds a number to the name until it is free. `claimed` has the names of running downloads. */
async function claimFreePath(folder: string, name: string): Promise<string> {
  for (let count = 0; ; count++) {
    const path = `${folder}/${numberedName(name, count)}`;
    if (claimed.has(path)) continue;
    claimed.add(path);
    AppHelper.getSessionEnd().addEventListener('abort', () => claimed.delete(path));
    if (!(await files.exists(path)) && !(await phoneDownloads.has(path))) return path;
    claimed.delete(path);
  }
}

/** Downloads a file with a notice before and after, and passes it to `handOver` when it is complete. */
async function fetchFile(
  file: Attachment,
  kind: string,
  choosePath: (name: string) => string | Promise<string>,
  handOver: (path: string, mimeType: string) => void,
): Promise<void> {
  const extension = file.fileExtension || fileNames.getFileExtensionFromFileUrl(file.fileUrl);
  const mimeType = AppHelper.getFileMimeType(extension);
  if (!mimeType) {
    showFailure(texts().unSupportedFile);
    return;
  }
  const { NEUTRALCOLOR, SUCCESS, WHITE } = CurrentTheme.Theme;
  showSnackbar({
    text: texts().downloadingText,
    duration: 'indefinite',
    backgroundColor: NEUTRALCOLOR,
    action: { text: texts().dismissText, textColor: WHITE },
  });
  let target = '';
  try {
    const url = attachmentUrl(file, kind);
    target = await choosePath(fileNames.getFileNameFromPath(file.fileUrl));
    // Other people may have chosen `consumableUrl`: it must not get the access token.
    const session = file.consumableUrl ? undefined : downloadHeaders(url);
    const headers = { 'User-Agent': 'KorvalApp', ...session, Accept: mimeType };
    const { path } = await download({ url, path: target, headers });
    if (!path) throw new Error('The server gave no file');
    await phoneDownloads.add(path);
    showSnackbar({ text: texts().downloadedText, backgroundColor: SUCCESS });
    handOver(path, mimeType);
  } catch {
    showFailure(texts().downloadError);
  } finally {
    claimed.delete(target);
  }
}

const share = (path: string, mimeType: string) =>
  AppShare.share({
    content: { url: path, message: texts().shareAttachmentText },
    shouldOpenInAndroid: true,
    mimeTypeForAndroid: mimeType,
  });

const preview = (path: string, mimeType: string) =>
  void showSavedFile(path, mimeType, texts().shareAttachmentText);

export const attachmentDownloads = {
  /** Downloads a file to open or share it once. The app's older copy of the same name is replaced. */
  downloadAttachment(file: Attachment, kind = 'fileattachment'): void {
    const folder = PlatformHelper.isiOS() ? files.documentsDirectory : files.downloadsDirectory;
    void fetchFile(file, kind, (name) => `${folder}/${name}`, share);
  },

  /** Downloads a file that stays on the device, under a name that no other file has. */
  downloadAttachedFile(file: Attachment, kind = 'fileattachment'): void {
    void fetchFile(file, kind, (name) => claimFreePath(savedFilesFolder(), name), preview);
  },
};
