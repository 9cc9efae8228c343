import { Utilities } from '../core/utilities/Utilities';
import { isOtherSite } from './isOtherSite';
import { openLink } from './openLink';

/**
 * Hands an address to the system, filled in for the user, if the app can't show it: those for mail, telephone or text
 * messages and, in browsers, other sites. False for any other.
 */
export function openSystemAddress(url: string): boolean {
  if (!/^(?:mailto|tel|sms):/i.test(url) && !isOtherSite(url)) return false;
  void openLink(Utilities.replaceUrlParameters(url));
  return true;
}
