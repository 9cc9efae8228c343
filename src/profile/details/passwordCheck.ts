import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

export interface NewPassword {
  newPassword: string;
  confirmPassword: string;
  /** The field that was typed in last; nothing before that. */
  typed: 'newPassword' | 'confirmPassword' | null;
}

/** The organisation's rule; the server judges by one that cannot be read here. */
function isStrong(password: string): boolean {
  try {
    return new RegExp(AppHelper.getAppUser().getPasswordComplexityRegex()).test(password);
  } catch {
    return true;
  }
}

/** What is wrong with the new password so far; "" when nothing is. */
export function newPasswordError(entry: NewPassword, storedPassword: string): string {
  const { newPassword, confirmPassword, typed } = entry;
  const { profile } = CurrentLanguage.Language;
  if (!typed) return '';
  if (entry[typed] === '') return profile.passwordEmpty;
  if (newPassword !== '' && newPassword === storedPassword) return profile.passwordSame;
  if (newPassword !== confirmPassword) return profile.passwordNoMatch;
  return isStrong(newPassword) ? '' : profile.passwordNoStrength;
}
