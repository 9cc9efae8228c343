import { AppHelper } from '../core/AppHelper';
import { parseJson } from '../core/lib/parseJson';
import { OfflineHelper } from '../core/offline/OfflineHelper';
import { getAlsoOffline } from '../core/requests/getAlsoOffline';
import { updateCachedReply } from '../core/requests/replyCache';
import { files } from '../platform/files';

/**
 * Loads the details of a document or video, which are also stored for offline use. If its author has replaced the
 * file since the download, the earlier details stay stored: without a connection, only their file can be opened.
 * `urlOf` finds the address of the file, or of its first page.
 */
export async function getFileDetails<Reply extends object>(
  serviceUrl: string,
  urlOf: (reply: Reply) => string | undefined,
): Promise<Reply | null> {
  const user = AppHelper.getAppUser();
  const mayReplace = AppHelper.getOnlineStatus() && user.allowOffline();
  // Start reading the stored details before the new ones replace them.
  const stored = mayReplace
    ? OfflineHelper.retrievePersistedDataForUser(user.userName, serviceUrl).catch(() => '')
    : '';
  const isOnDevice = async (reply: Reply) => {
    const path = AppHelper.getFileBlobFromUrl(urlOf(reply) ?? '');
    return path !== '' && (await files.exists(path));
  };
  const keepEarlier = async (reply: Reply) => {
    const earlier = parseJson<Reply>(await stored);
    if (!earlier || (await isOnDevice(reply)) || !(await isOnDevice(earlier))) return;
    if (AppHelper.getAppUser() === user) await updateCachedReply<Reply>(serviceUrl, () => earlier);
  };
  const reply = await getAlsoOffline<Reply | null>(serviceUrl, { failSilentlyOffline: true });
  if (reply) void keepEarlier(reply).catch(() => undefined);
  return reply;
}
