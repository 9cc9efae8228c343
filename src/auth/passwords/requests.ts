import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { getJson, postJson, requestText } from '../../core/requests/request';
import type { SignInAnswer } from '../types';

export const PasswordResetErrorCodes = { KOR_PASSWORD_RESET_001: 'KOR_PasswordReset_001' } as const;

/** The requests about welcome and password-reset links; each rejects with the failure object. */
export const ResetPasswordAPIHandler = {
  postAPICall: <T = any>(path: string, body: object): Promise<T | null> =>
    postJson<T | null>(AppHelper.getApiUrl(path), body),

  /** What to show somebody whose link the server refused. */
  getWelcomeEmailErrorMessage(message?: string): string {
    const { common, login } = CurrentLanguage.Language;
    const texts: Record<string, string> = {
      'Invalid Link': login.invalidLinkMessage,
      'Link Expired': login.expiredMessage,
      'Link already consumed': login.alreadyUsedMessage,
    };
    return message && Object.hasOwn(texts, message)
      ? fillTerms(texts[message] as string)
      : common.emptyView.somethingIsBroken;
  },
};

interface OtpSent {
  /** "success" when a code went out. */
  type?: string;
  maskedEmailAddress?: string;
  maskedMobileNumber?: string;
  errorStatusCode?: number;
  message?: string;
}

interface OtpVerified {
  hasSession?: boolean;
  /** The reference with which a password reset continues. */
  data?: string;
  passwordComplexityRules?: string[];
  passwordRegex?: string;
}

const withToken = (value: string) => ({ headers: [{ name: 'intermediateaccesstoken', value }] });

const ask = <Reply>(path: string, intermediateToken: string) =>
  getJson<Reply>(AppHelper.getApiUrl(path), withToken(intermediateToken));

/** The requests about the one-time code that some sign-ins need before their session starts. */
export const TwoFactorAuthenticationApiHelper = {
  sendOtp: (intermediateToken: string) => ask<OtpSent | null>('api/account/sendOTP', intermediateToken),

  async resendOtp(intermediateToken: string): Promise<void> {
    await requestText({
      serviceUrl: AppHelper.getApiUrl('api/account/resendOTP'),
      callType: MethodTypes.GET,
      ...withToken(intermediateToken),
    });
  },

  /** Rejects without a value when the code is wrong. */
  async verifyingOtp(otp: string, intermediateToken: string): Promise<OtpVerified | null> {
    const path = `api/account/validateOTP/${encodeURIComponent(otp)}`;
    const reply = await ask<(OtpVerified & { error?: unknown }) | null>(path, intermediateToken);
    return reply?.error ? Promise.reject() : reply;
  },

  finalizeAuthentication: (intermediateToken: string) =>
    ask<SignInAnswer>('api/account/finalizeAuthentication', intermediateToken),
};
