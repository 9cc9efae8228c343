export interface BrowserOptions {
  toolbarColor?: string;
  controlsColor?: string;
  showTitle?: boolean;
  enableShare?: boolean;
}

export interface InAppBrowser {
  /** Opens a page over the app; resolves once it is closed (iOS) or opened. False when it cannot be. */
  open(url: string, options?: BrowserOptions): Promise<boolean>;
  close(): void;
  /** Opens a sign-in page and gives the address it came back with, or null when it was closed. */
  signIn(url: string, redirectUrl: string): Promise<string | null>;
}

export const browser: InAppBrowser = {
  open: async (url, options = {}) => {
    if (!/^https?:\/\//i.test(url)) return false;
    try {
      await (await import('expo-web-browser')).openBrowserAsync(url, {
        toolbarColor: options.toolbarColor,
        controlsColor: options.controlsColor,
        showTitle: options.showTitle ?? true,
        enableDefaultShareMenuItem: options.enableShare ?? false,
      });
      return true;
    } catch {
      return false;
    }
  },
  close: () => {
    import('expo-web-browser').then((module) => module.dismissBrowser()).catch(() => undefined);
  },
  signIn: async (url, redirectUrl) => {
    const result = await (await import('expo-web-browser')).openAuthSessionAsync(url, redirectUrl);
    return result.type === 'success' ? result.url : null;
  },
};
