import { keyValueStorage } from './keyValueStorage';

/** Stores how to delete the cookies that the app has set, one per line: they outlive a reload. */
const KEY = 'stored_cookies';

const readDeletions = async () => (await keyValueStorage.getItem(KEY))?.split('\n') ?? [];

async function remember(deletions: string[]) {
  const all = new Set([...(await readDeletions()), ...deletions]);
  await keyValueStorage.setItem(KEY, [...all].join('\n'));
}

function write(cookie: string) {
  // biome-ignore lint/suspicious/noDocumentCookie: Safari has the newer functions only from 18.4 on
  document.cookie = cookie;
}

/**
 * Stores cookies, as a request's header has them, for the domain that the app shares with this address. Returns
 * false if there is none: browsers refuse cookies for other sites.
 */
export function storeCookies(url: string, header: string): boolean {
  const { hostname } = Object.assign(document.createElement('a'), { href: url });
  const labels = window.location.hostname.split('.');
  const domain = labels
    .map((_, index) => labels.slice(index).join('.'))
    .find((end) => `.${hostname}`.endsWith(`.${end}`));
  if (!domain) return false;
  const isSecure = window.location.protocol === 'https:';
  const place = `Domain=${domain}; Path=/${isSecure ? '; Secure' : ''}`;
  const pairs = header.split(';').map((pair) => pair.trim());
  for (const pair of pairs) write(`${pair}; ${place}`);
  remember(pairs.map((pair) => `${pair.split('=', 1)[0]}=; ${place}; Max-Age=0`)).catch(() => undefined);
  return true;
}

/** Deletes the cookies that the app has stored: no page can delete those of other sites, nor read them. */
export const clearPageCookies = async (): Promise<void> => {
  for (const deletion of await readDeletions()) write(deletion);
  await keyValueStorage.removeItem(KEY);
};
export const pageCookies = async (_url: string): Promise<string> => '';
