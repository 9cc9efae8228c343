import { deviceInfo } from '../../platform/device';
import { afterInteractions } from '../../ui/interactions';

/**
 * Lets people choose a file after a press on a sheet that closes. Phones can't open their picker before the
 * sheet has closed; Safari opens a file dialog only during the press.
 */
export function openFilesFromSheet(open: () => void): void {
  if (deviceInfo.isBrowser) open();
  else afterInteractions(open);
}
