import { Utilities } from '../core/utilities/Utilities';
import { openLink } from './openLink';

/** Hands an address for mail, telephone or text messages to the system, filled in for the user. False for any other. */
export function openSystemAddress(url: string): boolean {
  if (!/^(?:mailto|tel|sms):/i.test(url)) return false;
  void openLink(Utilities.replaceUrlParameters(url));
  return true;
}
