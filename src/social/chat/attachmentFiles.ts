import { AppHelper } from '../../core/AppHelper';
import { personalFolders } from '../../core/files/personalFolders';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { download } from '../../core/requests/downloads';
import { files } from '../../platform/files';
import { fetchChatAttachment } from './requests';

interface Place {
  conversationId: string;
  /** Each message has a folder of its own, as two photos may have the same name. */
  messageKey: string;
}

const folderOf = ({ conversationId, messageKey }: Place) =>
  [personalFolders.chat(), conversationId, messageKey].join('/');

/** Display addresses by folder: a message that scrolls back into view has its picture at once. */
const shown = new Map<string, string>();

export const knownAttachment = (place: Place): string => shown.get(folderOf(place)) ?? '';

async function show(folder: string, name: string): Promise<string> {
  const address = shown.get(folder) ?? (await files.displayUrl(`${folder}/${name}`));
  shown.set(folder, address);
  // A logout deletes the file, so forget its address.
  AppHelper.getSessionEnd().addEventListener('abort', () => shown.delete(folder));
  return address;
}

const nameIn = async (folder: string): Promise<string | undefined> =>
  (await files.list(folder)).find((name) => !name.endsWith('.part'));

/** The display address of the attachment's copy on the device; empty while there is none. */
export async function findAttachment(place: Place): Promise<string> {
  const folder = folderOf(place);
  const name = await nameIn(folder);
  return name ? show(folder, name) : '';
}

/** The path of the attachment's copy on the device; empty while there is none. */
export async function pathOfAttachment(place: Place): Promise<string> {
  const folder = folderOf(place);
  const name = await nameIn(folder);
  return name ? `${folder}/${name}` : '';
}

/**
 * Copies the sender's own file into the message's folder: it need not be downloaded, and can be sent again.
 * Returns the copy's path.
 */
export async function keepAttachment(place: Place, path: string, fileName: string): Promise<string> {
  const folder = folderOf(place);
  const copy = `${folder}/${fileName}`;
  await files.copy(path, copy);
  await show(folder, fileName);
  return copy;
}

export const dropAttachment = (place: Place): Promise<void> => files.delete(folderOf(place));

/** Downloads the attachment to the device; `onProgress` gets whole percentages. */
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
    onProgress: (written, total) => {
      if (total > 0) onProgress(Math.trunc((written / total) * 100));
    },
  });
  if (!ok) throw new Error(`The attachment could not be fetched: ${status}`);
  return show(folder, name);
}
