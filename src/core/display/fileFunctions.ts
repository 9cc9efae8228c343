import { decodeUri } from '../../platform/decodeUri';
import { toFileUri } from '../../platform/filePaths';
import { files } from '../../platform/files';
import { randomUUID } from '../../platform/random';
import { fileNames } from '../files/fileNames';
import { download } from '../requests/downloads';
import { session } from '../session/session';

const MIME_TYPES: Record<string, string> = {
  pdf: 'application/pdf',
  ppt: 'application/vnd.ms-powerpoint',
  pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  rar: 'application/x-rar-compressed',
  zip: 'application/zip',
  webm: 'video/webm',
  mp4: 'video/mp4',
  m3u8: 'video/mp4',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  doc: 'application/msword',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  csv: 'text/csv',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  txt: 'text/txt',
  png: 'image/png',
  heic: 'image/heic',
  mov: 'video/quicktime',
  aac: 'audio/mpeg',
  mp3: 'audio/mpeg',
  webp: 'image/webp',
  gif: 'image/gif',
};

function mimeType(name: string): string {
  const extension = name.slice(name.lastIndexOf('.') + 1).toLowerCase();
  return Object.hasOwn(MIME_TYPES, extension) ? MIME_TYPES[extension] : '';
}

/**
 * Replaces letters other than Latin ones, and digits such as "１" and "①", with short codes. Otherwise, the
 * safe name would contain none of them, and two videos of a folder could become one file.
 */
const withCodes = (name: string) =>
  name.replace(/[^\p{Script=Latin}\p{Script=Common}\p{Script=Inherited}]|(?!\d)\p{N}/gu, (letter) =>
    letter.codePointAt(0)!.toString(36),
  );

/** The most characters of a stored name. Phones take 255, and a download adds an ending of its own. */
const LONGEST = 245;

/** The folder's name comes from a server's address: it must not lead out of the user's own folder. */
const isFolderName = (name: string) =>
  [name, decodeUri(name)].every(
    (form) => form !== '' && form !== '.' && form !== '..' && !/[/\\\0]/.test(form),
  );

export const fileFunctions = {
  getFileMimeType: (name?: string | null): string =>
    name ? mimeType(name) || mimeType(name.split('?', 1)[0]) : '',

  /** Reads both names from a file's address; they are empty when such a file may not be stored. */
  getFileNameAndFolderPath(url: string): { fileName: string; folderName: string } {
    const segments = url.split('/');
    const folderName = segments.at(-2) ?? '';
    const name = decodeUri((segments.at(-1) ?? '').split(/[?!]/, 1)[0], decodeURI);
    const fileName = fileNames.replaceSpaceInFileName(withCodes(name)).slice(-LONGEST);
    return fileName && isFolderName(folderName) ? { fileName, folderName } : { fileName: '', folderName: '' };
  },

  /** The folder of all that the user has downloaded for offline use. */
  getOfflineFolder(): string {
    const { userId, dbPointer } = session.getAppUser();
    return `${files.documentsDirectory}/.${fileNames.toFolderName(`${userId}-${dbPointer}`)}`;
  },

  /** Where the offline copy of a file is stored; "" when there can be none. */
  getFileBlobFromUrl(url: string): string {
    const { fileName, folderName } = fileFunctions.getFileNameAndFolderPath(url);
    return fileName && `${fileFunctions.getOfflineFolder()}/${folderName}/${fileName}`;
  },

  normalizeLocalFileUri: (path: string): string => toFileUri(path),

  /** The address to show a file from: without a connection its offline copy, if there is one. */
  async getOfflineUrl(url: string): Promise<string> {
    if (session.getOnlineStatus() || !url || !session.getAppUser()?.allowOffline()) return url;
    const path = fileFunctions.getFileBlobFromUrl(url);
    return path && (await files.exists(path)) ? files.displayUrl(path) : url;
  },

  getOfflineVideoUrl: (url: string): Promise<string> => fileFunctions.getOfflineUrl(url),

  async convertImageUrlToBase64(url: string): Promise<{ base64Data: string; extension: string }> {
    const path = `${files.temporaryDirectory}/${randomUUID()}`;
    try {
      const { ok, status } = await download({ url, path });
      if (!ok) throw new Error(`The picture could not be fetched: ${status}`);
      return {
        base64Data: await files.readBase64(path),
        extension: fileNames.getFileExtensionFromFileUrl(url),
      };
    } finally {
      await files.delete(path).catch(() => undefined);
    }
  },
};
