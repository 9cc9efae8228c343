import { clearInitialURL, getLinkingURL } from 'expo-linking';
import { Linking, Platform } from 'react-native';
import { decodeUri } from './decodeUri';
import { normalizeUrl } from './normalizeUrl';

export interface Links {
  /** Hands the address to the browser or the app that owns it; false when none takes it. */
  open(url: string): Promise<boolean>;
  canOpen(url: string): Promise<boolean>;
  openSettings(): Promise<void>;
  /** The link that started the app, or null. */
  getLaunchUrl(): Promise<string | null>;
  /** Makes a restart of the app's code ignore the launch link. */
  forgetLaunchUrl(): void;
  /** Calls the listener for links that arrive while the app runs. Returns a function that unsubscribes. */
  subscribe(listener: (url: string) => void): () => void;
}

/** Pages may lead to other apps and pages, but never to files, nor to scripts. */
const UNSAFE = /^(?:file|content|data|javascript):/i;

/**
 * Pages for Android name another app as "intent://path#Intent;scheme=…;S.browser_fallback_url=…;end". Only
 * browsers understand that, so this returns the addresses that it stands for, to be tried in this order.
 */
function readIntent(url: string): string[] {
  const [, path, details = ''] = /^intent:(.*?)#Intent;(.*)$/i.exec(url) ?? [];
  if (path === undefined) return [url];
  const values = Object.fromEntries(details.split(';').map((part) => part.split(/=(.*)/, 2)));
  const fallback = decodeUri(values['S.browser_fallback_url'] ?? '');
  return [
    ...(values.scheme ? [`${values.scheme}:${path}`] : []),
    ...(/^https?:/i.test(fallback) ? [fallback] : []),
  ].filter((address) => !UNSAFE.test(address));
}

export const links: Links = {
  open: async (url) => {
    for (const address of readIntent(url)) {
      try {
        await Linking.openURL(normalizeUrl(address));
        return true;
      } catch {
        // No app takes this address.
      }
    }
    return false;
  },
  canOpen: (url) => Linking.canOpenURL(normalizeUrl(url)).catch(() => false),
  openSettings: () => Linking.openSettings(),
  getLaunchUrl: async () => {
    // On Android, this may run before the link is stored. Timers wait until the window has been created.
    if (Platform.OS === 'android') await new Promise((resolve) => setTimeout(resolve, 0));
    return getLinkingURL();
  },
  forgetLaunchUrl: () => clearInitialURL(),
  subscribe: (listener) => {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
};
