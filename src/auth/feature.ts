import type { Feature } from '../shell/registry';
import type { OtpStepParams } from './gates/useOtpStep';
import { LoginView } from './login/LoginView';
import { moreLogin } from './login/moreLogin';
import type { SignedInUser } from './signInGates';
import type { LoginScreenParams } from './types';

declare module '../shell/routes' {
  interface Routes {
    LOGIN_VIEW: LoginScreenParams;
    OTP_VIEW: OtpStepParams;
    OTP_VERIFICATION_VIEW: { authenticatedUser: SignedInUser };
  }
}

/** Signing in: the form, an organisation's address, codes and terms. */
export const auth: Feature = {
  rootScreens: {
    LOGIN_VIEW: { load: async () => LoginView },
    ORGANIZATION_LOGIN_VIEW: {
      load: async () => (await moreLogin()).OrganizationLoginView,
    },
    OTP_VIEW: { load: async () => (await moreLogin()).OTPView },
    OTP_VERIFICATION_VIEW: {
      load: async () => (await moreLogin()).OTPVerificationView,
    },
    TERMS_AND_CONDITIONS: {
      load: async () => (await moreLogin()).TermsAndConditionsView,
    },
  },
};
