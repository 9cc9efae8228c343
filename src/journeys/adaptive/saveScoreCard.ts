import { AppHelper } from '../../core/AppHelper';
import { savedFilesFolder, showSavedFile } from '../../core/files/savedFiles';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { showFailure } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { withDownloadPermission } from '../../media/viewers/downloadWithPermission';
import { files } from '../../platform/files';
import { phoneDownloads } from '../../platform/phoneDownloads';

const PDF = 'application/pdf';

async function save(base64: string): Promise<void> {
  const { common } = CurrentLanguage.Language;
  const { NEUTRALCOLOR, SUCCESS, WHITE } = CurrentTheme.Theme;
  // A slash in the name would put the file into another folder.
  const owner = String(AppHelper.getAppUser().firstName ?? '').replace(/[/\\]/g, '-');
  const path = `${savedFilesFolder()}/${owner}-scorecard.pdf`;
  showSnackbar({
    text: common.downloadingText,
    duration: 'indefinite',
    backgroundColor: NEUTRALCOLOR,
    action: { text: common.dismissText, textColor: WHITE },
  });
  try {
    await files.writeBase64(path, base64);
    await phoneDownloads.add(path);
  } catch {
    showFailure(common.downloadError);
    return;
  }
  showSnackbar({ text: common.downloadedText, backgroundColor: SUCCESS });
  await showSavedFile(path, PDF, common.shareAttachmentText);
}

/** Keeps the scorecard's PDF on the device and shows it. */
export const saveScoreCard = (base64: string) => withDownloadPermission(() => void save(base64));
