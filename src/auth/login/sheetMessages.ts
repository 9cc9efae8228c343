import { BackHandler } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { parseJson } from '../../core/lib/parseJson';
import { originOf } from '../../core/session/trustedOrigins';
import { showFailure } from '../../core/showFailure';
import { ModuleTypes } from '../../models/module/moduleTypes';
import { buildSettings } from '../../platform/buildSettings';
import { deviceInfo } from '../../platform/device';
import { getDeepLinkParamsFromUrl } from '../../shell/links/getDeepLinkParamsFromUrl';
import { webLoginOrigins } from '../../shell/links/webLinks';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { authenticateUser } from '../authenticateUser';
import { SsoMessageTypes } from '../forms/SsoMessageTypes';
import type { LoginScreen } from './loginScreen';
import { doSSO, preAuthenticationProcess } from './screenSignIn';

const ERROR_PAUSE = 500;
const OTP_PAUSE = 1000;

/**
 * Whether messages from this page may sign somebody in. Only known sign-on pages and the edition's web
 * address may.
 */
export function isSignOnPage(screen: LoginScreen, page: string): boolean {
  const { WEBURL } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  const { OAUTH_RETURN_URL, SAML_START_URL, SIGN_ON_PAGES_URL } = buildSettings;
  const platform = [OAUTH_RETURN_URL, SAML_START_URL, SIGN_ON_PAGES_URL];
  const own = [AppHelper.getOtpUrl(), screen.fields.get().otpUrl, WEBURL, ...platform].map(originOf);
  const origin = originOf(page);
  return origin !== null && [...webLoginOrigins(), ...own].includes(origin);
}

/** Does what a sign-on page asks for; `redirect` is the edition form's own next step. */
export function obeySheet(screen: LoginScreen, text: string, redirect?: () => void): void {
  const message = parseJson(text);
  const close = () => screen.sheet.current?.close();
  switch (message?.type) {
    case SsoMessageTypes.KORVAL_AUTH_TOKEN: {
      const { authToken, moduleId } = message;
      const params = moduleId
        ? { moduleId, moduleType: ModuleTypes.SELFPACED }
        : getDeepLinkParamsFromUrl(screen.authUrl);
      close();
      void doSSO(screen, authToken, { ...params, isKorvalToken: true });
      break;
    }
    case SsoMessageTypes.KORVAL_REGISTER_CLOSE:
      close();
      if (message.error) screen.after(ERROR_PAUSE, () => showFailure(message.error));
      break;
    case SsoMessageTypes.KORVAL_EXIT:
      BackHandler.exitApp();
      break;
    case SsoMessageTypes.KORVAL_LOGIN:
      screen.set({ username: message.username, password: message.password });
      // In browsers, the page may be in a window over the app, where nobody would see a failure.
      if (deviceInfo.isBrowser) close();
      if (screen.login.loginViewState !== LoginViewStates.SIGNING_IN) void preAuthenticationProcess(screen);
      break;
    case SsoMessageTypes.KORVAL_OAUTHCODE: {
      const request = {
        ...getDeepLinkParamsFromUrl(screen.authUrl),
        oAuthToken: message.token,
        uniqueID: Date.now(),
        referrer: '',
        isFromMobile: true,
        isReviewVersion: screen.fields.get().isReviewVersion,
      };
      close();
      void screen.dispatch(authenticateUser(request, screen.navigation));
      break;
    }
    case 'otp':
      if (!AppHelper.isKregerIndo()) break;
      screen.after(OTP_PAUSE, () => {
        close();
        redirect?.();
      });
  }
}
