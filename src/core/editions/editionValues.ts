import { buildSettings } from '../../platform/buildSettings';
import { PlatformHelper } from '../device/PlatformHelper';
import { CurrentLanguage, getLanguages, getRequiredLanguages } from '../languages/CurrentLanguage';
import type { LanguageOption } from '../languages/LanguageOptions';
import { session } from '../session/session';
import { entitlementSwitches } from '../settings/entitlementSwitches';
import { CurrentTheme } from '../theme/CurrentTheme';
import { AppSwitchDataHelper } from './AppSwitchDataHelper';
import { isEdition } from './editionChecks';
import { editionConfiguration, editionSetting } from './editionConfiguration';

const isOn = (key: Parameters<typeof editionSetting>[0]) => editionSetting(key) === 'true';

const listOf = (texts: string) =>
  texts
    .split(',')
    .map((text) => text.trim())
    .filter(Boolean);

const authService = (path: string) => `${buildSettings.AUTH_SERVICE_URL}/v1/realmdiscovery/${path}`;

/** Values and switches from the configuration of the running edition. */
export const editionValues = {
  isSwitchFromWhiteLabelApp: AppSwitchDataHelper.getIsSwitchedFromWhiteLabelApp,
  isInAppIntegration: () => isOn('IN_APP_INTEGRATION'),
  get isDevMode() {
    return buildSettings.IS_DEV_MODE === 'true';
  },
  get IsIosInReview() {
    return PlatformHelper.isiOS() && buildSettings.IOS_IN_REVIEW === 'true';
  },

  allowLogin(): boolean {
    if (isEdition('GaskelBuzz')) return true;
    if (isEdition('Gaskel') || editionValues.isInAppIntegration()) return false;
    return editionConfiguration().ALLOW_LOGIN === 'true';
  },
  disableForgotCredential: () =>
    isEdition('Pleirouth') ||
    isEdition('Skaipaith') ||
    isEdition('Skafein') ||
    editionConfiguration().DISABLE_FORGOT_CREDENTIALS === 'true',
  shouldDisplayUnifiedLogin: () => isOn('UNIFIED_LOGIN'),
  allowSSO: () => isOn('ALLOW_SSO'),
  allowOTPLogin: () => isOn('ALLOW_OTP_LOGIN'),
  renderOTPAsButton: () => isOn('OTP_AS_BUTTON'),
  OTPLoginButtonText: (): string =>
    editionSetting('OTP_LOGIN_BUTTON_TEXT') || CurrentLanguage.Language.loginView.loginWithMobile,
  get OTPProviderDefaultCountryCode() {
    return editionSetting('OTP_COUNTRY_CODE');
  },
  get isOAuth() {
    return editionSetting('OAUTH_PROVIDER') !== '';
  },
  get authProvider() {
    return editionSetting('OAUTH_PROVIDER');
  },

  getAuthUrl: () => authService(''),
  getForgotPassUrl: () => authService('forgotcredentials/'),
  getExternalApiUrl: AppSwitchDataHelper.getExternalApiUrl,
  getOtpUrl: () => editionSetting('OTP_LOGIN_URL'),
  getThirdPartySSOUrl: () => editionSetting('THIRD_PARTY_SSO_URL'),
  getAuthTokenKey: () => 'authTokenKey' as const,
  /** The scheme of links that open this edition's app. */
  getCustomUrlScheme: () => editionSetting('URL_SCHEME'),
  getAppDomainUrls: () => listOf(buildSettings.APP_DOMAINS),
  getCodePushDeploymentKey: AppSwitchDataHelper.getCodePushDeploymentKey,

  /** Query parameters by which web pages and certificates show the edition's own logo. */
  getLogoIdentifier(): string {
    const address = editionConfiguration().WEBURL ?? '';
    const host = address.includes('https://') ? address.split('//')[1].split('/')[0] : '';
    return host && `&lang=en&logoIdentifier=${host}`;
  },
  getLoginIntroScreenImages: () => listOf(editionSetting('LOGIN_INTRO_URLS')),

  get canSupportVariableLanguages() {
    return isOn('CAN_SWITCH_LANGUAGE');
  },
  get AppLanguages(): LanguageOption[] {
    return getRequiredLanguages(getLanguages());
  },
  /**
   * The organisation whose texts and pictures apply now. The last user stays in memory after a logout, so
   * that user's organisation counts only with a session, or offline, where a stored sign-in has no token.
   */
  get dbPointer(): string {
    const hasSession = session.retrieveUserToken() !== '' || !session.getOnlineStatus();
    const ofUser = hasSession ? session.getAppUser()?.dbPointer : '';
    return ofUser || session.getOrganizationDbPointer() || session.getDbPointer();
  },

  getLiveNowTitle: (): string => CurrentLanguage.Language.drawer.liveNowTitle,
  get allowFontScaling() {
    return isOn('ALLOW_FONT_SCALING');
  },
  get textInputSelectionColor(): string {
    return CurrentTheme.Theme.ACCENTCOLOR;
  },
  skillListingItemImageRatio: 16 / 9,
  canUseKorvalFont: () => !isEdition('Gepleirt'),
  /** Screenshots are allowed only if both the edition and the organisation allow them. */
  isScreenshotEnabled: (): boolean => isOn('SCREENSHOTENABLED') && entitlementSwitches.isScreenshotEnabled,

  getKorvalLXPAvatarBlob: () => `${buildSettings.ASSET_STORE_URL}/avatars/`,
  /** Lets embedded pages know that they are shown inside the app. */
  getInjectedJavascript: () => 'window.isKorval = true; true;',
  getSurveyUrl: (uri: string) => (/^https?:/i.test(uri) ? uri : session.getServerUrl() + uri),
  async getInteractiveActivityUrl(pageUrl: string): Promise<string> {
    // On Android, the activity's page may read files. A page that is stored on the phone could read the app's
    // own files, too.
    if (!/^\s*https?:/i.test(pageUrl)) throw new Error('The activity has no page on the web');
    return pageUrl;
  },
  getAdaptiveAssessmentApiUrl: () => editionSetting('ADAPTIVE_ASSESSMENT_API_URL'),
  getHeilaindDaAlertsApiUrl: () => editionSetting('HEILAIND_ALERTS_API_URL'),
  getPubnubKey: () => ({
    subscribeKey: buildSettings.PUBNUB_SUBSCRIBE_KEY,
    publishKey: buildSettings.PUBNUB_PUBLISH_KEY,
  }),
  getIgnoredMoocTypes: () => listOf(editionSetting('IGNORED_MOOC_TYPES')).map(Number),

  KregerSingaporeMsalConfiguration: () => ({
    clientId: editionSetting('MSAL_CLIENT_ID'),
    tenentId: editionSetting('MSAL_TENANT_ID'),
    iosRedirectUri: `msauth.${buildSettings.APP_ID}://auth`,
    androidRedirectUri: `msauth://${buildSettings.APP_ID || '0'}/${encodeURIComponent(
      buildSettings.MSAL_SIGNATURE_HASH,
    )}`,
    enableBrokerRedirect: true,
  }),
};
