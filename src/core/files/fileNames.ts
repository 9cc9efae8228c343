import { toFileUri } from '../../platform/filePaths';
import { files } from '../../platform/files';
import { randomBytes } from '../../platform/random';

const lastSegment = (path: string) => path.slice(path.lastIndexOf('/') + 1);
const beforeQuery = (url: string) => url.split('?', 1)[0];
const afterLastDot = (text: string) => text.slice(text.lastIndexOf('.') + 1);

/**
 * Phones accept names of up to 255 characters, and the app adds some of its own. In many scripts, each letter
 * becomes 6 or 9 characters when it is encoded for an address.
 */
const endOfName = (name: string) => name.slice(-200);

/** Adds a mark before the extension: with "_th", "photo.jpg" becomes "photo_th.jpg". */
function markBeforeExtension<T extends string | null | undefined>(url: T, mark: string): T {
  const dot = url?.lastIndexOf('.') ?? -1;
  return (url && dot >= 0 ? `${url.slice(0, dot)}${mark}${url.slice(dot)}` : url) as T;
}

const WEB_ADDRESS = new RegExp(
  [
    '^(?:https?|ftp)://',
    '(?:[a-zA-Z0-9.-]+(?::[a-zA-Z0-9.&%$-]+)*@)*',
    '(?:(?:25[0-5]|2[0-4]\\d|1\\d\\d|[1-9]\\d|[1-9])(?:\\.(?:25[0-5]|2[0-4]\\d|1\\d\\d|[1-9]\\d|\\d)){3}',
    '|(?:[a-zA-Z0-9-]+\\.)*[a-zA-Z0-9-]+\\.',
    '(?:com|edu|gov|int|mil|net|org|biz|arpa|info|name|pro|aero|coop|museum|[a-zA-Z]{2}))',
    '(?::\\d+)*',
    "(?:/(?:$|[a-zA-Z0-9.,?'\\\\+&%$#=~_-]+))*$",
  ].join(''),
);

const BYTE_UNITS = ['Bytes', 'KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB'];

export const fileNames = {
  isVideoServiceAsset: (url?: string | null): boolean => url?.startsWith('vs:vid') ?? false,

  getFileNameFromPath(path?: string | null): string {
    const name = lastSegment(path ?? '');
    return endOfName(name.includes('?') ? beforeQuery(name) : fileNames.replaceSpaceInFileName(name));
  },

  getFileNameFromUrlWithParams: (url: string): string =>
    endOfName(fileNames.replaceSpaceInFileName(lastSegment(beforeQuery(url)))),

  /** Keeps letters, digits, "_" and the dot before the extension; the rest becomes "_". */
  replaceSpaceInFileName: <T extends string | null | undefined>(name: T): T =>
    (name ? name.trim().replace(/\.(?!([^.]+)$)|[^a-zA-Z0-9_.]+/g, '_') : name) as T,

  /** Makes the name of one folder out of any text: never empty, hidden, or a path to another folder. */
  toFolderName: (name: string): string => name.replace(/^\.|[/\\\0]/g, '_') || '_',

  getThumbnailUrl: <T extends string | null | undefined>(url: T): T => markBeforeExtension(url, '_th'),
  getPosterImageUrl: <T extends string | null | undefined>(url: T): T =>
    markBeforeExtension(url, '_Poster_Mobile'),

  getFileExtensionFromFileUrl: (url?: string | null): string => beforeQuery(afterLastDot(url ?? '')),
  getFileExtensionFromSharableUrl: (url = ''): string =>
    fileNames.getFileExtensionFromFileUrl(beforeQuery(url)),
  getFileExtensionFromType: (mimeType = ''): string => lastSegment(mimeType),

  addFileExtensionInFileName: (name: string, extension: string): string =>
    afterLastDot(name).toLowerCase() === extension.toLowerCase() ? name : `${name}.${extension}`,

  getFileUrl(path: string): string {
    if (path.includes('https://') || path.includes('file://')) return path;
    const { documentsDirectory: folder } = files;
    // On iPhones, updates move the app's folder: of an older path, only the file name is still right.
    return toFileUri(
      path.startsWith(`${folder}/`) ? path : `${folder}/${fileNames.getFileNameFromPath(path)}`,
    );
  },

  getFileNameFromContentDisposition(header?: string | null): string {
    if (!header?.includes('attachment')) return '';
    const value = /filename[^;=\n]*=((['"]).*?\2|[^;\n]*)/.exec(header)?.[1] ?? '';
    return value.replace(/['"]/g, '');
  },

  /** Such as "12-31-2024-23:59". */
  getTimestampForFileExport(): string {
    const now = new Date();
    const [month, day, hours, minutes] = [
      now.getMonth() + 1,
      now.getDate(),
      now.getHours(),
      now.getMinutes(),
    ].map((part) => String(part).padStart(2, '0'));
    return `${month}-${day}-${now.getFullYear()}-${hours}:${minutes}`;
  },

  validURL: (text: string): boolean => WEB_ADDRESS.test(text),

  capitalizeFirstLetter: (text?: string | null): string =>
    text ? text.charAt(0).toUpperCase() + text.slice(1) : '',

  formatBytes(bytes: number, decimals = 2): string {
    if (!bytes) return '0 Bytes';
    const power = Math.floor(Math.log(bytes) / Math.log(1024));
    const unit = Math.min(Math.max(power, 0), BYTE_UNITS.length - 1);
    return `${Number((bytes / 1024 ** unit).toFixed(Math.max(decimals, 0)))} ${BYTE_UNITS[unit]}`;
  },

  guidGenerator(): string {
    const digits = Array.from(randomBytes(16), (byte) => byte.toString(16).padStart(2, '0')).join('');
    return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
  },
};
