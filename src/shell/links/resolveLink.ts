import { httpClient } from '../../core/requests/httpClient';
import { ApiHelper } from './ApiHelper';
import { isOwnLink, isShortLink } from './linkHosts';

const TIMEOUT = 10_000;

/** The address behind a short link; rejects when the short link's host does not know it. */
async function resolveShortLink(url: string): Promise<string> {
  const { origin, pathname } = new URL(url);
  const code = pathname.slice(pathname.lastIndexOf('/') + 1);
  const reply = await httpClient.request({
    url: `${origin}/api/v1/linkInfo/${code}`,
    headers: { 'is-from-mobile': 'true' },
    timeout: TIMEOUT,
    isAnonymous: true,
  });
  const link =
    reply.ok && reply.json<{ dynamicLinkInfo?: { link?: string } } | null>()?.dynamicLinkInfo?.link;
  if (typeof link !== 'string' || link === '') throw new Error('The short link leads nowhere');
  return link;
}

/** The address after all redirects; rejects when no server answers. */
export const findFinalUrl = async (url: string): Promise<string> =>
  (await httpClient.request({ url, timeout: TIMEOUT, isAnonymous: true })).url;

/** The address behind a web link; null for a dead short link. Rejects when no server answers. */
export async function resolveWebLink(url: string): Promise<string | null> {
  if (isOwnLink(url)) {
    const redirect = await ApiHelper.getRedirectUrl(url);
    return redirect === 'nil' || redirect === url ? findFinalUrl(url) : redirect;
  }
  return isShortLink(url) ? resolveShortLink(url).catch(() => null) : url;
}

/** The address behind a short or redirecting link; rejects when it leads nowhere. */
export const resolveFirebaseUrl = (url: string): Promise<string> =>
  isShortLink(url) ? resolveShortLink(url) : findFinalUrl(url);
