import { AppHelper } from '../../core/AppHelper';
import { downloadHeaders } from '../../core/files/downloadHeaders';
import { personalFolders } from '../../core/files/personalFolders';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { download } from '../../core/requests/downloads';
import { files } from '../../platform/files';
import { fetchChatAttachment } from './requests';

interface Place {
  conversationId: string;
  /** The message's key gives each file a folder of its own: two photos may have one name. */
  messageKey: string;
}

const folderOf = ({ conversationId, messageKey }: Place) =>
  [personalFolders.chat(), conversationId, messageKey].join('/');

/** Addresses that were shown before, by folder: a row that scrolls back in has its picture at once. */
const shown = new Map<string, string>();

export const knownAttachment = (place: Place): string => shown.get(folderOf(place)) ?? '';

async function show(folder: string, name: string): Promise<string> {
  const address = shown.get(folder) ?? (await files.displayUrl(`${folder}/${name}`));
  shown.set(folder, address);
  // The file goes with its person.
  AppHelper.getSessionEnd().addEventListener('abort', () => shown.delete(folder));
  return address;
}

const nameIn = async (folder: string): Promise<string | undefined> =>
  (await files.list(folder)).find((name) => !name.endsWith('.part'));

/** The address of the device's own copy; empty while there is none. */
export async function findAttachment(place: Place): Promise<string> {
  const folder = folderOf(place);
  const name = await nameIn(folder);
  return name ? show(folder, name) : '';
}

/** Where that copy lies; empty while there is none. */
export async function pathOfAttachment(place: Place): Promise<string> {
  const folder = folderOf(place);
  const name = await nameIn(folder);
  return name ? `${folder}/${name}` : '';
}

/** What the sender has need not be fetched, and can be sent again. Gives the copy's path. */
export async function keepAttachment(place: Place, path: string, fileName: string): Promise<string> {
  const folder = folderOf(place);
  const copy = `${folder}/${fileName}`;
  await files.copy(path, copy);
  await show(folder, fileName);
  return copy;
}

export const dropAttachment = (place: Place): Promise<void> => files.delete(folderOf(place));

/** Fetches it to the device; `onProgress` hears whole percentages. */
export async function downloadAttachment(
  place: Place,
  storedUrl: string,
  onProgress: (percentage: number) => void,
): Promise<string> {
  const url = await fetchChatAttachment(storedUrl);
  const name = SimpleFileHelper.getFileNameFromUrlWithParams(url.replaceAll('%2F', '/')) || 'file';
  const folder = folderOf(place);
  const { ok, status } = await download({
    url,
    path: `${folder}/${name}`,
    headers: downloadHeaders(url),
    onProgress: (written, total) => {
      if (total > 0) onProgress(Math.trunc((written / total) * 100));
    },
  });
  if (!ok) throw new Error(`The attachment could not be fetched: ${status}`);
  return show(folder, name);
}
