import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { deviceInfo } from '../platform/device';
import { links } from '../platform/links';
import { AppAlert } from './dialogs/AppAlert';

/** Browsers hold back a window that opens long after the press it belongs to: another press opens it. */
function offerWindow(url: string) {
  const { alert, cancelText, openText } = CurrentLanguage.Language.common;
  AppAlert.show({
    message: alert.windowHeldBack,
    positiveText: openText,
    onPositive: () => void openOutside(url),
    negativeText: cancelText,
  });
}

/** Hands an address to the app or browser that takes it. False when none does. */
export async function openOutside(url: string): Promise<boolean> {
  if (await links.open(url)) return true;
  if (!deviceInfo.isBrowser || !(await links.canOpen(url))) return false;
  offerWindow(url);
  return true;
}
