import { Platform } from 'react-native';
import { normalizeUrl } from './normalizeUrl';

export interface BrowserOptions {
  toolbarColor?: string;
  /** Android's second toolbar, at the bottom of the page. */
  secondaryToolbarColor?: string;
  controlsColor?: string;
  dismissButtonStyle?: 'done' | 'close' | 'cancel';
  readerMode?: boolean;
  /** Hides the toolbar while the page is scrolled. */
  enableBarCollapsing?: boolean;
  showTitle?: boolean;
  enableShare?: boolean;
}

/** How the page was left, as far as the system reports it. */
export interface BrowserResult {
  type: string;
}

export interface InAppBrowser {
  /**
   * Opens a page in a browser over the app. Resolves when that is closed (iOS) or opened (Android), or with
   * null if there is no such browser for the address. Rejects if the browser refuses the page.
   */
  open(url: string, options?: BrowserOptions): Promise<BrowserResult | null>;
  close(): void;
}

export const browser: InAppBrowser = {
  open: async (url, options = {}) => {
    if (!/^https?:\/\//i.test(url)) return null;
    const { getCustomTabsSupportingBrowsersAsync, openBrowserAsync } = await import('expo-web-browser');
    let browserPackage: string | undefined;
    if (Platform.OS === 'android') {
      const found = await getCustomTabsSupportingBrowsersAsync();
      // Without a browser's name, Android gives addresses of the app's own domains back to the app. The
      // package names a browser only if that one can open pages over apps.
      // Seen with expo-web-browser 58.1.
      browserPackage =
        found.preferredBrowserPackage ?? found.defaultBrowserPackage ?? found.browserPackages[0];
      if (!browserPackage) return null;
    }
    const { enableShare = false, showTitle = true, ...more } = options;
    return openBrowserAsync(normalizeUrl(url), {
      ...more,
      browserPackage,
      showTitle,
      enableDefaultShareMenuItem: enableShare,
      // Otherwise Android keeps all pages in one task. If a page is left open there, the next address would
      // only bring that page back.
      // Seen with expo-web-browser 58.1.
      useProxyActivity: false,
      showInRecents: true,
    });
  },
  close: () => {
    import('expo-web-browser').then((module) => module.dismissBrowser()).catch(() => undefined);
  },
};
