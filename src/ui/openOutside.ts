import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { browser } from '../platform/browser';
import { deviceInfo } from '../platform/device';
import { links } from '../platform/links';
import { AppAlert } from './dialogs/AppAlert';

let isOwnPage = (_url: string) => false;

/** The shell registers which links would come back to the app unopened, because ui cannot import its links. */
export function provideOwnPages(test: (url: string) => boolean) {
  isOwnPage = test;
}

/** Gives an address to the browser or the app that it is for. False when none takes it. */
export async function handOver(url: string): Promise<boolean> {
  // If there is no browser, don't ask the system: it would give such a link back to the app.
  if (isOwnPage(url)) return Boolean(await browser.open(url).catch(() => null));
  return links.open(url);
}

/**
 * Browsers block a window that opens too long after a press. So the user is asked, and the new press opens
 * it.
 */
function offerWindow(url: string) {
  const { alert, cancelText, openText } = CurrentLanguage.Language.common;
  AppAlert.show({
    message: alert.windowHeldBack,
    positiveText: openText,
    onPositive: () => void openOutside(url),
    negativeText: cancelText,
  });
}

/** Opens an address in the app or browser that handles it. False when there is none. */
export async function openOutside(url: string): Promise<boolean> {
  if (await handOver(url)) return true;
  if (!deviceInfo.isBrowser || !(await links.canOpen(url))) return false;
  offerWindow(url);
  return true;
}
