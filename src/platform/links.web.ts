import { withoutWarning } from './leaveWarning.web';
import type { Links } from './links';
import { launchParam, onPageMessage } from './pageMessages';

const schemes = ['http:', 'https:', 'mailto:', 'tel:', 'sms:'];

function schemeOf(url: string): string {
  try {
    return new URL(url, window.location.href).protocol;
  } catch {
    return '';
  }
}

let launchUrl: string | null = null;

/** Puts the launch link, which navigation has removed, back into the address bar for a reload. */
export function restoreLaunchUrl() {
  if (!launchUrl) return;
  const address = new URL(window.location.href);
  address.searchParams.set('link', launchUrl);
  window.history.replaceState(window.history.state, '', address);
}

/**
 * A browser has no app links. While run settings are allowed, the address bar can carry one in their place
 * ("?link=korval%3A%2F%2F…"), and a page of the same origin can post one: { type: 'korval:link', url }.
 */
export const links: Links = {
  open: async (url) => {
    if (!schemes.includes(schemeOf(url))) return false;
    if (!/^https?:/.test(schemeOf(url))) {
      withoutWarning(() => {
        window.location.href = url;
      });
      return true;
    }
    // Not with "noopener": `window.open` would then never show whether the browser has blocked the window.
    const opened = window.open(url, '_blank');
    if (opened) opened.opener = null;
    return opened !== null;
  },
  canOpen: async (url) => schemes.includes(schemeOf(url)),
  openSettings: async () => undefined,
  getLaunchUrl: async () => {
    launchUrl = launchParam('link');
    return launchUrl;
  },
  forgetLaunchUrl: () => {
    launchUrl = null;
    const address = new URL(window.location.href);
    address.searchParams.delete('link');
    window.history.replaceState(window.history.state, '', address);
  },
  subscribe: (listener) =>
    onPageMessage<{ type: string; url?: unknown }>('korval:link', ({ url }) => {
      if (typeof url === 'string') listener(url);
    }),
};
