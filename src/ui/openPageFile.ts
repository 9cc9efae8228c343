import { AppHelper } from '../core/AppHelper';
import { fileNames } from '../core/files/fileNames';
import { showSavedFile } from '../core/files/savedFiles';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showSnackbar } from '../core/notices';
import { download } from '../core/requests/downloads';
import { decodeUri } from '../platform/decodeUri';
import { files } from '../platform/files';
import { pageCookies } from '../platform/pageCookies';
import { randomUUID } from '../platform/random';
import { Snackbar } from './dialogs/Snackbar';

type Headers = Record<string, string>;

/**
 * Only the iPhone's own browser passes events, contacts, passes and profiles on to where they belong. A web
 * page isn't the file: servers send one instead, to ask people to sign in.
 */
const FOR_BROWSER = /^text\/html|calendar|vcard|pkpass|aspen-config/i;

const read = (headers: Headers, name: string) =>
  Object.entries(headers).find(([key]) => key.toLowerCase() === name)?.[1] ?? '';

/** The file's name as the server gives it, otherwise as it is in the address. Previews need its extension. */
function nameOf(url: string, disposition: string, type: string): string {
  const [, encoded, plain] = /filename(?:\*=[\w-]*'[\w-]*'([^;]+)|="?([^";]+))/i.exec(disposition) ?? [];
  const given = decodeUri(encoded ?? plain ?? url.split('?', 1)[0]);
  const name = fileNames.getFileNameFromUrlWithParams(given) || 'file';
  const longer = fileNames.addFileExtensionInFileName(name, fileNames.getFileExtensionFromType(type));
  return !AppHelper.getFileMimeType(name) && AppHelper.getFileMimeType(longer) ? longer : name;
}

/**
 * Downloads a file with the cookies of the page that leads to it, and opens it. False if that isn't possible
 * or not needed: a browser can open it then.
 */
export async function openPageFile(url: string, signal: AbortSignal): Promise<boolean> {
  const { downloadingText } = CurrentLanguage.Language.common;
  try {
    const Cookie = await pageCookies(url);
    if (!Cookie) return false;
    showSnackbar({ text: downloadingText, duration: 'indefinite' });
    // A logout empties this folder.
    const folder = `${files.downloadsDirectory}/${randomUUID()}`;
    const { path, headers } = await download({ url, path: `${folder}/file`, headers: { Cookie }, signal });
    const [type] = read(headers, 'content-type').split(';');
    if (!path || FOR_BROWSER.test(type)) return false;
    const named = `${folder}/${nameOf(url, read(headers, 'content-disposition'), type)}`;
    await files.move(path, named);
    if (!signal.aborted) await showSavedFile(named, type);
    return true;
  } catch {
    return false;
  } finally {
    Snackbar.withdraw(downloadingText);
  }
}
