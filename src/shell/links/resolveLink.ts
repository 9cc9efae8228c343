import { httpClient } from '../../core/requests/httpClient';
import { ApiHelper } from './ApiHelper';
import { isOwnLink, isShortLink } from './linkHosts';

const TIMEOUT = 10_000;

/** What a short link stands for; rejects when its own host does not know. */
async function resolveShortLink(url: string): Promise<string> {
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

/** The address that a web link stands for. Null: a short link that leads nowhere. Rejects when nobody answers. */
export async function resolveWebLink(url: string): Promise<string | null> {
  if (isOwnLink(url)) {
    const redirect = await ApiHelper.getRedirectUrl(url);
    return redirect === 'nil' || redirect === url ? findFinalUrl(url) : redirect;
  }
  return isShortLink(url) ? resolveShortLink(url).catch(() => null) : url;
}

/** Where a short or redirecting link leads; rejects when it leads nowhere. */
export const resolveFirebaseUrl = (url: string): Promise<string> =>
  isShortLink(url) ? resolveShortLink(url) : findFinalUrl(url);
