import type { Feature } from '../shell/registry';

export const auth: Feature = {
  rootScreens: {
    LOGIN_VIEW: { load: async () => (await import('./login/LoginView')).LoginView },
    ORGANIZATION_LOGIN_VIEW: {
      load: async () => (await import('./forms/OrganizationLoginView')).OrganizationLoginView,
    },
    OTP_VIEW: { load: async () => (await import('./gates/OTPView')).OTPView },
    OTP_VERIFICATION_VIEW: {
      load: async () => (await import('./gates/OTPVerificationView')).OTPVerificationView,
    },
    TERMS_AND_CONDITIONS: {
      load: async () => (await import('./gates/TermsAndConditionsView')).TermsAndConditionsView,
    },
  },
};
