import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

/** Why the server sends no one-time code. */
export const OtpErrorStatusCode = {
  MOBILE_NUMBER_NOT_CONFIGURED: 1,
  ACCOUNT_DISABLED: 2,
  OTP_LIMIT_EXCEED: 3,
  OTP_SSO_LOGIN_ERROR: 4,
} as const;

export function otpRefusalText(reply: { errorStatusCode?: number; message?: string } | null): string {
  const { common, login } = CurrentLanguage.Language;
  switch (reply?.errorStatusCode) {
    case OtpErrorStatusCode.MOBILE_NUMBER_NOT_CONFIGURED:
      return login.mobileNumberNotConfigured;
    case OtpErrorStatusCode.ACCOUNT_DISABLED:
      return login.yourAccountIsDisabled;
    case OtpErrorStatusCode.OTP_LIMIT_EXCEED:
      return login.otpLimitExceed;
    case OtpErrorStatusCode.OTP_SSO_LOGIN_ERROR:
      return reply?.message || common.alert.somethingWentWrong;
    default:
      return common.alert.somethingWentWrong;
  }
}
