import { httpClient } from '../../core/requests/httpClient';
import { isShortLink } from './linkHosts';

const TIMEOUT = 10_000;

/** What a short link stands for; rejects when its own host does not know. */
export async function resolveShortLink(url: string): Promise<string> {
  const { origin, pathname } = new URL(url);
  const code = pathname.slice(pathname.lastIndexOf('/') + 1);
  const reply = await httpClient.request({
    url: `${origin}/api/v1/linkInfo/${code}`,
    headers: { 'is-from-mobile': 'true' },
    timeout: TIMEOUT,
  });
  const link = reply.ok && reply.json()?.dynamicLinkInfo?.link;
  if (typeof link !== 'string' || link === '') throw new Error('The short link leads nowhere');
  return link;
}

/** The address that answers in the end; rejects when none does. */
export const findFinalUrl = async (url: string): Promise<string> =>
  (await httpClient.request({ url, timeout: TIMEOUT, isAnonymous: true })).url;

/** Where a short or redirecting link leads; rejects when it leads nowhere. */
export const resolveFirebaseUrl = (url: string): Promise<string> =>
  isShortLink(url) ? resolveShortLink(url) : findFinalUrl(url);
