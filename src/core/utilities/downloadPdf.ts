import { files } from '../../platform/files';
import { phoneDownloads } from '../../platform/phoneDownloads';
import { PlatformHelper } from '../device/PlatformHelper';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { showSnackbar } from '../notices';
import { maySaveFiles } from '../permissions/PermissionsHelper';
import { download } from '../requests/downloads';
import { CurrentTheme } from '../theme/CurrentTheme';
import { AppShare } from './AppShare';

const PDF = 'application/pdf';

async function save(url: string, fileName: string): Promise<void> {
  const folder = PlatformHelper.isiOS() ? files.documentsDirectory : files.downloadsDirectory;
  const path = await download({ url, path: `${folder}/${fileName}` })
    .then(async (result) => {
      if (result.path) await phoneDownloads.add(result.path);
      return result.path;
    })
    .catch(() => null);
  const { downloadSuccessful, downloadFailed } = CurrentLanguage.Language.common;
  const { SUCCESS, ALERT } = CurrentTheme.Theme;
  showSnackbar({
    text: path ? downloadSuccessful : downloadFailed,
    backgroundColor: path ? SUCCESS : ALERT,
  });
  // On iPhones, people cannot reach the app's own folder: the share sheet lets them take the file out.
  if (path) AppShare.share({ content: { url: path }, shouldOpenInAndroid: true, mimeTypeForAndroid: PDF });
}

/** Resolves when the user has answered the permission question; a snackbar shows how the download went. */
export async function downloadPdf(url: string, fileName: string): Promise<void> {
  if (await maySaveFiles()) void save(url, fileName);
}
