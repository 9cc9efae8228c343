import type { Links } from './links';
import { onPageMessage } from './pageMessages';

const schemes = ['http:', 'https:', 'mailto:', 'tel:', 'sms:'];

function schemeOf(url: string): string {
  try {
    return new URL(url, window.location.href).protocol;
  } catch {
    return '';
  }
}

/**
 * A browser has no app links. In their place the address line can carry one ("?link=korval%3A%2F%2F…"),
 * and a page of the same origin can post one: { type: 'korval:link', url }.
 */
export const links: Links = {
  open: async (url) => {
    if (!schemes.includes(schemeOf(url))) return false;
    if (/^https?:/.test(schemeOf(url))) window.open(url, '_blank', 'noopener');
    else window.location.href = url;
    return true;
  },
  canOpen: async (url) => schemes.includes(schemeOf(url)),
  openSettings: async () => undefined,
  getLaunchUrl: async () => new URLSearchParams(window.location.search).get('link'),
  forgetLaunchUrl: () => {
    const address = new URL(window.location.href);
    address.searchParams.delete('link');
    window.history.replaceState(window.history.state, '', address);
  },
  subscribe: (listener) =>
    onPageMessage<{ type: string; url?: unknown }>('korval:link', ({ url }) => {
      if (typeof url === 'string') listener(url);
    }),
};
