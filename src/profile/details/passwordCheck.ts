import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

export interface NewPassword {
  newPassword: string;
  confirmPassword: string;
  /** The field in which the learner typed last; null if neither. */
  typed: 'newPassword' | 'confirmPassword' | null;
}

/** Checks the organisation's rule. If that isn't a valid expression here, the server has to judge. */
function isStrong(password: string): boolean {
  try {
    return new RegExp(AppHelper.getAppUser().getPasswordComplexityRegex()).test(password);
  } catch {
    return true;
  }
}

/** What is wrong with the new password so far; empty if nothing is. */
export function newPasswordError(entry: NewPassword, storedPassword: string): string {
  const { newPassword, confirmPassword, typed } = entry;
  const { profile } = CurrentLanguage.Language;
  if (!typed) return '';
  if (entry[typed] === '') return profile.passwordEmpty;
  if (newPassword !== '' && newPassword === storedPassword) return profile.passwordSame;
  if (newPassword !== confirmPassword) return profile.passwordNoMatch;
  return isStrong(newPassword) ? '' : profile.passwordNoStrength;
}
