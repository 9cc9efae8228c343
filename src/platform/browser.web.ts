import type { InAppBrowser } from './browser';

/** Here every page opens in a window, like any other link. */
export const browser: InAppBrowser = { open: async () => null, close: () => undefined };
