const stored: string[] = [];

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
  for (const pair of header.split(';')) {
    const cookie = `${pair.trim()}; Domain=${domain}; Path=/${isSecure ? '; Secure' : ''}`;
    write(cookie);
    stored.push(cookie);
  }
  return true;
}

/** Deletes those that the app has stored: no page can delete the cookies of other sites, nor read them. */
export const clearPageCookies = async (): Promise<void> => {
  for (const cookie of stored.splice(0)) write(`${cookie}; Max-Age=0`);
};
export const pageCookies = async (_url: string): Promise<string> => '';
