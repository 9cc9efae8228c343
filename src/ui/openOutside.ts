import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { deviceInfo } from '../platform/device';
import { links } from '../platform/links';
import { AppAlert } from './dialogs/AppAlert';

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
  if (await links.open(url)) return true;
  if (!deviceInfo.isBrowser || !(await links.canOpen(url))) return false;
  offerWindow(url);
  return true;
}
