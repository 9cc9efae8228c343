import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import type { SignInFailure } from '../types';
import { PasswordResetErrorCodes, ResetPasswordAPIHandler } from './requests';

interface Refusal {
  errorCode?: string;
  message?: string;
  /** Some servers wrap the answer of another one. */
  responseText?: string;
}

function refusalOf(failure: unknown): Refusal {
  const record = (failure ?? {}) as Partial<AjaxFailure & SignInFailure>;
  // The authentication service does not know the link (any more).
  if (record.failureCode) return { errorCode: PasswordResetErrorCodes.KOR_PASSWORD_RESET_001 };
  const body = parseJson<Refusal>(record.responseText);
  return body && typeof body === 'object' ? body : { responseText: record.responseText };
}

export const isLinkRefused = (failure: unknown): boolean =>
  refusalOf(failure).errorCode === PasswordResetErrorCodes.KOR_PASSWORD_RESET_001;

function textOfCode({ errorCode, message }: Refusal): string {
  const { loginView, passwordReset } = CurrentLanguage.Language;
  if (errorCode === PasswordResetErrorCodes.KOR_PASSWORD_RESET_001) return passwordReset.passwordReset001;
  return (errorCode === '' && message) || loginView.alert.loginErrorCode15;
}

/** Why a link could not be checked. */
export function linkErrorText(failure: unknown): string {
  const refusal = refusalOf(failure);
  if (refusal.errorCode) return textOfCode(refusal);
  const message = refusal.message ?? parseJson<Refusal>(refusal.responseText)?.message;
  return ResetPasswordAPIHandler.getWelcomeEmailErrorMessage(message);
}

/** Why a new password was not taken. `mayBeSaved`: an earlier try, left without an answer, may have used up the link. */
export function resetErrorText(failure: unknown, mayBeSaved = false): string {
  if (mayBeSaved && isLinkRefused(failure)) return CurrentLanguage.Language.passwordReset.signInFirst;
  const refusal = refusalOf(failure);
  if (refusal.errorCode || refusal.message) return textOfCode(refusal);
  return (
    parseJson<Refusal>(refusal.responseText)?.message ||
    CurrentLanguage.Language.common.emptyView.somethingIsBroken
  );
}
