import type { InAppBrowser } from './browser';

/** The app is in a browser already: it opens the page in a new window, like any other link. */
export const browser: InAppBrowser = { open: async () => null, close: () => undefined };
