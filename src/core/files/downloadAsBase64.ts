import { files } from '../../platform/files';
import { download } from '../requests/downloads';
import { SimpleFileHelper } from './SimpleFileHelper';

/** Downloads a file as a text that can be sent within a request. */
export async function downloadAsBase64(url: string): Promise<string> {
  const path = `${files.temporaryDirectory}/${SimpleFileHelper.guidGenerator()}`;
  try {
    const { ok, status } = await download({ url, path });
    if (!ok) throw new Error(`The file could not be fetched: ${status}`);
    return await files.readBase64(path);
  } finally {
    await files.delete(path).catch(() => undefined);
  }
}
