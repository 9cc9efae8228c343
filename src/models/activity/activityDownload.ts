import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { downloadHeaders } from '../../core/files/downloadHeaders';
import { fileNames } from '../../core/files/fileNames';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { urlPart } from '../../core/lib/urlPart';
import { showSnackbar } from '../../core/notices';
import { maySaveFiles } from '../../core/permissions/PermissionsHelper';
import { download } from '../../core/requests/downloads';
import { showFailure } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { AppShare } from '../../core/utilities/AppShare';
import { files } from '../../platform/files';
import { phoneDownloads } from '../../platform/phoneDownloads';

/**
 * A safe file name. `fileUrl` is an address, or the activity's name with an extension, which may hold any
 * character.
 */
function fileNameOf(fileUrl: string): string {
  return /^[a-z]+:\/\//i.test(fileUrl)
    ? fileNames.getFileNameFromUrlWithParams(fileUrl)
    : fileNames.replaceSpaceInFileName(fileUrl);
}

/** Saves an activity's file on the device, if the user lets the app. */
export async function downloadActivity(
  activityId: number,
  fileUrl: string,
  isHostedModule: boolean,
  moduleId: number,
): Promise<void> {
  const { common, fileUpload } = CurrentLanguage.Language;
  if (!AppHelper.getOnlineStatus()) {
    showFailure(common.alert.offlineAlert);
    return;
  }
  if (await maySaveFiles()) await downloadFile(activityId, fileUrl, isHostedModule, moduleId);
  else showFailure(fileUpload.needPermissionsToDownload);
}

export async function downloadFile(
  activityId: number,
  fileUrl: string,
  isHostedModule: boolean,
  moduleId: number,
): Promise<void> {
  const { common, fileUpload } = CurrentLanguage.Language;
  const { NEUTRALCOLOR, SUCCESS } = CurrentTheme.Theme;
  const fileName = fileNameOf(fileUrl);
  const mimeType = AppHelper.getFileMimeType(fileName);
  if (!mimeType) {
    showFailure(fileUpload.unsupportedFile);
    return;
  }
  // The parts of a video stream (.m3u8) are saved as one video file.
  const title = fileUrl.includes('.m3u8') ? `Video-${Date.now()}.mp4` : fileName;
  const { dbPointer, userId } = AppHelper.getAppUser();
  const place = [activityId, dbPointer, userId].map(urlPart).join('/');
  const query = `isHostedModule=${isHostedModule}&moduleId=${urlPart(moduleId)}`;
  const url = AppHelper.getApiUrl(`api/activity/downloadActivity/${place}?${query}`);
  const folder = PlatformHelper.isiOS() ? files.documentsDirectory : files.downloadsDirectory;
  showSnackbar({
    text: common.downloadingText,
    duration: SNACKBAR_DURATION,
    backgroundColor: NEUTRALCOLOR,
  });
  try {
    const { path } = await download({ url, path: `${folder}/${title}`, headers: downloadHeaders(url) });
    if (!path) throw new Error('The server gave no file');
    await phoneDownloads.add(path);
    showSnackbar({ text: common.downloadedText, backgroundColor: SUCCESS });
    AppShare.share({
      content: { url: path, message: fileUpload.saveTheFile },
      shouldOpenInAndroid: true,
      mimeTypeForAndroid: mimeType,
    });
  } catch {
    showFailure(fileUpload.errorDownloadingFile);
  }
}
