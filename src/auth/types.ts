import type { ClientLogoConfig } from '../core/editions/AppSwitchDataHelper';
import type { Navigation } from '../core/Navigation';
import type { SignInResponse } from '../core/session/types';
import type { DeepLinkParams } from '../shell/links/DeepLinkParams';
import type { AppDispatch } from '../shell/store/configureStore';
import type { LoginDetails } from '../shell/store/reducers';

/**
 * The `request` of a sign-in: whoever starts one fills it, and it travels unchanged through discovery,
 * sign-in, completion and gates to the first screen.
 */
export interface SignInRequest extends DeepLinkParams {
  username?: string | null;
  password?: string | null;
  /** Signs in again without a password. */
  refreshToken?: string | null;
  /** Signs in from what is stored, although there is a network: it leads nowhere. */
  isOffline?: boolean;
  /** A single sign-on token or a user reference. */
  stringParameter?: string;
  /** The token comes from the platform's own sign-on page, not from a client's. */
  isKorvalToken?: boolean;
  /** The token comes from a link that somebody has opened. */
  isLinkToken?: boolean;
  /** An OAuth authorisation code. */
  oAuthToken?: string;
  /** The tenant, for the look-up of its servers. */
  clientIdentifier?: string | null;
  /** The tenant, for the sign-in itself. */
  dbPointer?: string | null;
  /** The reference of a reset link, for the look-up of the tenant's servers. */
  forgotPasswordString?: string;
  /** An `AppHelper.AuthManager` value; without one the edition's own. */
  authManager?: number;
  /** The installed build is the one under app-store review. */
  isReviewVersion?: boolean;
  /** A visitor of a live session signs in with an account instead of as a guest. */
  isGuestLogin?: boolean;
  isDefaultPasswordChangeFlow?: boolean;
  uniqueID?: number;
  referrer?: string;
  isFromMobile?: boolean;
  sessionId?: string | number;
  navigation?: Navigation;
}

export interface AdditionalAuthStep {
  /** A `LoginFlowType` value. */
  authStepType: number;
  additionalConfig?: OtpStepConfig;
}

export interface OtpStepConfig {
  isNumericOnly?: boolean;
  otpLength?: number;
  resendOtpIntervalSecs?: number;
  allowedRetryCount?: number;
  allowedResendCount?: number;
}

/** The server's answer to every kind of sign-in: a session, or the step that comes before it. */
export interface SignInAnswer extends Omit<SignInResponse, 'authResult'> {
  authResult?: boolean;
  authFailureReasonCode?: number;
  /** A password that somebody else gave out has to be replaced first. */
  isDefaultPasswordChangeFlow?: boolean;
  passwordComplexityRules?: string[];
  passwordRegex?: string;
  /** The reference that allows setting the first password. */
  passwordResetData?: string;
  availableAdditionalAuthSteps?: AdditionalAuthStep[];
  /** 1: the person has still to set a first password. */
  initialPasswordSetup?: number;
}

/** What every kind of sign-in returns. An answer that asks for a first password comes as JSON text. */
export interface SignInResult {
  authResponse: SignInAnswer | string;
  /** The device's push token. */
  token: string;
}

/** The `failureCode` of a stored sign-in that no server could check. It stays good for the next try. */
export const SERVICE_AWAY = 'serviceAway';

/**
 * The `failureCode` when the server no longer has the code of this version: only reloading the page helps.
 */
export const NEW_VERSION = 'newVersion';

/**
 * What the app throws when a sign-in is refused. Anything else that is thrown counts as a failure without a
 * code.
 */
export interface SignInFailure {
  failureCode?: number | string;
  failureMessage?: string;
  /** Of the reply to a request; 0 if there was none. */
  status?: number;
  /** Why there was no reply, for the log. */
  statusText?: string;
  errorType?: 'location';
  /** A `GeoErrorCode`, with `errorType` "location". */
  errorCode?: number;
  /** The server has decided: the stored refresh token is worth nothing any more. */
  isRefusal?: boolean;
}

/** A sign-in that waits until cookies are accepted (`loginDetails.cookieConsentRequest`). */
export interface HeldSignIn {
  authResponse: SignInAnswer;
  navigation: Navigation;
  request: SignInRequest;
  dispatch: AppDispatch;
  token: string;
}

/** What is needed to set a new password, in the login slice or in the login screen's route parameters. */
export interface NewPasswordState {
  encryptedString?: string;
  intermediateAccessToken?: string;
  passwordComplexityRules?: string[] | '';
  passwordRegex?: string;
  isForgotCredentials?: boolean;
  request?: SignInRequest;
  dispatch?: AppDispatch;
}

declare module '../shell/store/reducers' {
  interface LoginDetails extends NewPasswordState {
    isGuestLogin?: boolean;
    cookieConsentRequest?: HeldSignIn;
    /** Whoever has just signed in has to set a first password. */
    handleFirstTimeLogin?: boolean;
  }
}

/** The route parameters of `LOGIN_VIEW`. */
export interface LoginScreenParams extends NewPasswordState {
  /** The screen opens after a logout. */
  isLogOutFromApp?: boolean;
  /** A link that the login screen has to follow. */
  ssoUrl?: string;
  /** The link carries no sign-in token: whoever is signed in on this device stays signed in. */
  useLoginCredentials?: boolean;
  /** Somebody has pressed the link just now. */
  isLinkPressed?: boolean;
  isAutoLogin?: boolean;
  /** Used in place of the stored refresh token. */
  refreshToken?: string | null;
  /** A `LoginViewStates` value to open in. */
  loginViewState?: number;
}

/** A company account that an organisation lets people in with. */
export interface SignOnProvider {
  buttonText: string;
  url: string;
}

/** An organisation's look and ways to sign in, as the authentication service answers. */
export interface OrganizationLogin extends ClientLogoConfig {
  clientIdentifier?: string;
  clientUrl?: string;
  dbPointer?: string;
  /** An `AppHelper.AuthManager` value. */
  authManager?: number;
  uiOptions_hideLoginForm?: boolean;
  providerUrl?: SignOnProvider[] | null;
}

/** The `data` of `OrganizationLoginView`. */
export interface OrganizationViewData {
  logoOverride: OrganizationLogin;
  isReviewVersion: boolean;
  organizationUrl: string;
  clientIdentifier?: string;
  clearOrganizationData: () => void;
  /**
   * Call it on each press of the view's own sign-in button: from then on the view shows failures, and the
   * login screen around it no longer does.
   */
  onOwnSignIn: () => void;
  /** The link that the next sign-in follows. */
  authUrl?: string | null;
}

/** What the login screen hands to the form of every edition; each takes what it needs. */
export interface EditionLoginProps {
  username: string | null;
  password: string | null;
  onUserNameChange: (text: string) => void;
  onPasswordChange: (text: string) => void;
  loginDetails: LoginDetails;
  updateState: (fields: Partial<LoginDetails>) => void;
  /** Signs in with what was typed; `extra` overrides it. */
  preAuthenticationProcess: (extra?: SignInRequest) => Promise<void>;
  /** The sheet for sign-on pages. */
  otpWebViewRef: { open: () => void; close: () => void } | null;
  /** Resolves once the sheet shows this address. */
  changeOTPUrl: (url: string) => Promise<void>;
  /** The sheet calls `redirect` on its "otp" message. */
  callBackRef: { current: { redirect?: () => void } | null };
  isReviewVersion: boolean;
  isNewLoginPage: boolean;
  showPassword: boolean;
  onChangePasswordVisibility: () => void;
  getAutomationIdPrefix: (uniqueId: string, kind: string) => string | undefined;
  onRegisterClick: () => void;
  /** Signs in the person whom `getUserByEmail` found. */
  onGoogleAuth: (userName: string) => Promise<void>;
  msalEnabled: boolean;
  signInWithMsal: () => Promise<void>;
  languageModalRef: { current: any };
  setAppLanguage: (key: string) => void;
  updateLoginDetails: () => void;
  currentLanguage: string;
}
