import { files } from '../../platform/files';
import { phoneDownloads } from '../../platform/phoneDownloads';
import { PlatformHelper } from '../device/PlatformHelper';
import { type DownloadResult, download } from '../requests/downloads';
import { downloadHeaders } from './downloadHeaders';
import { savedFilesFolder, showSavedFile } from './savedFiles';

export interface SavedReport {
  path: string;
  status: 200;
}

const WORKBOOK = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';
/** A workbook is a ZIP file, which always begins with these letters. */
const SIGNATURE = 'PK';

async function fetchTo(
  path: string,
  url: string,
  accept: string,
): Promise<DownloadResult & { path: string }> {
  const result = await download({ url, path, headers: { ...downloadHeaders(url), Accept: accept } });
  if (!result.path) throw new Error(`The server gave no file: ${result.status}`);
  return { ...result, path: result.path };
}

/** Saves reports that a server has built, and opens them. */
export const reportFiles = {
  /** Saves a workbook, with the time in its file name, and opens it. */
  async downloadExcelFileFromUrl(fileName: string, url: string): Promise<SavedReport> {
    const savedName = fileName.replace('.xlsx', `-${Date.now()}.xlsx`);
    const { path } = await fetchTo(`${savedFilesFolder()}/${savedName}`, url, WORKBOOK);
    const start = await files.readBytes(path, { offset: 0, length: SIGNATURE.length });
    if (String.fromCharCode(...start) !== SIGNATURE) throw new Error('Corrupted Excel file');
    await phoneDownloads.add(path);
    void showSavedFile(path, WORKBOOK);
    return { path, status: 200 };
  },

  /** Saves a PDF with its title as the file name, and opens it. */
  async downloadPdfFileFromUrl(title: string, url: string): Promise<DownloadResult & { path: string }> {
    const folder = PlatformHelper.isiOS() ? files.documentsDirectory : files.downloadsDirectory;
    const mimeType = 'application/pdf';
    const result = await fetchTo(`${folder}/${title}`, url, mimeType);
    await phoneDownloads.add(result.path);
    void showSavedFile(result.path, mimeType);
    return result;
  },
};
