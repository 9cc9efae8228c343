import { AppHelper } from '../core/AppHelper';
import { downloadHeaders } from '../core/files/downloadHeaders';
import { SimpleFileHelper } from '../core/files/SimpleFileHelper';
import { savedFilesFolder, showSavedFile } from '../core/files/savedFiles';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showSnackbar } from '../core/notices';
import { maySaveFiles } from '../core/permissions/PermissionsHelper';
import { download } from '../core/requests/downloads';
import { postJson } from '../core/requests/request';
import { showFailureBriefly } from '../core/showFailure';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { phoneDownloads } from '../platform/phoneDownloads';

const PICTURE = 'image/jpeg';

async function generateCertificate(id: number, isJourney: boolean): Promise<string> {
  const made = await postJson<{ imagePath?: string } | null>(
    AppHelper.getApiUrl(`api/admin/generateCertificateForUser${isJourney ? '?certificateType=3' : ''}`),
    { courseId: id },
  );
  if (!made?.imagePath) throw new Error('The server made no certificate');
  return made.imagePath;
}

async function save(url: string): Promise<string> {
  if (!(await maySaveFiles())) throw new Error('Files may not be saved');
  const { path } = await download({
    url,
    path: `${savedFilesFolder()}/${SimpleFileHelper.getFileNameFromUrlWithParams(url)}`,
    headers: { ...downloadHeaders(url), Accept: PICTURE },
  });
  if (!path) throw new Error('The server gave no certificate');
  await phoneDownloads.add(path);
  return path;
}

/**
 * Has the server create a certificate for a module or journey, saves it on the device and shows it. Never
 * rejects: the learner is told if it fails.
 */
export async function openCertificate(id: number, isJourney = false): Promise<void> {
  const { certificateSuccess, cetificateNotDownloaded, shareYourCertificate } =
    CurrentLanguage.Language.module;
  try {
    const path = await save(await generateCertificate(id, isJourney));
    showSnackbar({ text: certificateSuccess, backgroundColor: CurrentTheme.Theme.SUCCESS });
    void showSavedFile(path, PICTURE, shareYourCertificate);
  } catch {
    showFailureBriefly(cetificateNotDownloaded);
  }
}
