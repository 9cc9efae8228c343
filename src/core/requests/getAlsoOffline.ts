import { session } from '../session/session';
import { getJson, type MoreOptions } from './request';

interface AlsoOfflineOptions extends MoreOptions {
  /** Resolves only once the reply is stored. Other replies are stored later, when the app is idle. */
  isDownload?: boolean;
}

/** Gets what people also need without a connection. For those who may work offline, the reply is stored. */
export function getAlsoOffline<Reply = unknown>(
  serviceUrl: string,
  { isDownload = false, ...more }: AlsoOfflineOptions = {},
): Promise<Reply> {
  const user = session.getAppUser();
  return getJson(serviceUrl, {
    ...more,
    ...(isDownload && { headers: [{ name: 'For-Offline-Use', value: 'true' }] }),
    userName: user.userName,
    isOfflineEnabled: user.allowOffline(),
  });
}
