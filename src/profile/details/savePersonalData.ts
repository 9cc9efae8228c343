import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { maySaveFiles } from '../../core/permissions/PermissionsHelper';
import { showFailure } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppShare } from '../../core/utilities/AppShare';
import { fromBase64 } from '../../platform/base64';
import { files } from '../../platform/files';
import { phoneDownloads } from '../../platform/phoneDownloads';

const FILE_NAME = 'Learning-Platform-Profile-Info.pdf';

async function write(pdf: string): Promise<void> {
  const { common } = CurrentLanguage.Language;
  const folder = PlatformHelper.isiOS() ? files.documentsDirectory : files.downloadsDirectory;
  const path = `${folder}/${FILE_NAME}`;
  try {
    await files.makeFolder(folder);
    await files.writeBytes(path, fromBase64(pdf));
    await phoneDownloads.add(path);
  } catch {
    showFailure(common.downloadError);
    return;
  }
  showSnackbar({ text: common.downloadedText, backgroundColor: CurrentTheme.Theme.SUCCESS });
  AppShare.share({
    content: { url: path, message: common.shareAttachmentText },
    shouldOpenInAndroid: true,
    mimeTypeForAndroid: 'application/pdf',
  });
}

/** Saves the PDF on the device, and offers to share or open it. */
export async function savePersonalData(pdf: string): Promise<void> {
  const { common, module } = CurrentLanguage.Language;
  const { NEUTRALCOLOR, WHITE } = CurrentTheme.Theme;
  showSnackbar({
    text: common.downloadingText,
    duration: 'indefinite',
    backgroundColor: NEUTRALCOLOR,
    action: { text: common.dismissText, textColor: WHITE },
  });
  if (await maySaveFiles()) void write(pdf);
  else showFailure(module.permissionMandatoryText);
}
