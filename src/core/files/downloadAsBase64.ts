import { files } from '../../platform/files';
import { download } from '../requests/downloads';
import { downloadHeaders } from './downloadHeaders';
import { SimpleFileHelper } from './SimpleFileHelper';

/** The content of a file that requests are to carry in their text. */
export async function downloadAsBase64(url: string): Promise<string> {
  const path = `${files.temporaryDirectory}/${SimpleFileHelper.guidGenerator()}`;
  try {
    const { ok, status } = await download({ url, path, headers: downloadHeaders(url) });
    if (!ok) throw new Error(`The file could not be fetched: ${status}`);
    return await files.readBase64(path);
  } finally {
    await files.delete(path).catch(() => undefined);
  }
}
