import { session } from '../session/session';
import { StorageHelper } from '../storage/StorageHelper';
import { isThemeColor } from './isThemeColor';

const { keyOrganizationTheme } = StorageHelper.keys;

/**
 * Keeps an organisation's colour, which the next start takes. True when the app has to start anew for it: a colour
 * that cannot be kept would have it start for ever.
 */
export async function keepThemeColor(color: unknown): Promise<boolean> {
  if (!isThemeColor(color) || color === session.getThemeColor()) return false;
  await StorageHelper.setItem(keyOrganizationTheme, color);
  return (await StorageHelper.getItemOrNull(keyOrganizationTheme)) === color;
}
