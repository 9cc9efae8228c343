import { session } from '../session/session';
import { StorageHelper } from '../storage/StorageHelper';
import { isThemeColor } from './isThemeColor';

const { keyOrganizationTheme } = StorageHelper.keys;

/**
 * Stores the organisation's colour, which applies from the next start. Returns true if the app has to restart
 * for it: only if the colour was really stored; otherwise, the app would restart again and again.
 */
export async function keepThemeColor(color: unknown): Promise<boolean> {
  if (!isThemeColor(color) || color === session.getThemeColor()) return false;
  await StorageHelper.setItem(keyOrganizationTheme, color);
  return (await StorageHelper.getItemOrNull(keyOrganizationTheme)) === color;
}
