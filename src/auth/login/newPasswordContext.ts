import { AppHelper } from '../../core/AppHelper';
import { isPasswordResetLink, PASSWORD_RESET } from '../../shell/links/urlRouteTypes';
import { withoutQuery } from '../../shell/links/withoutQuery';
import type { LoginDetails } from '../../shell/store/reducers';
import type { NewPasswordState } from '../types';
import type { LoginScreen } from './loginScreen';

const WELCOME = '/welcome/';

const textAfter = (url: string, part: string) =>
  url.includes(part) ? url.slice(url.lastIndexOf(part) + part.length) : url;

/**
 * How somebody came to the form for a new password (by a link, or by a sign-in that demands one), and the
 * data to set it with.
 */
export function newPasswordContext(
  { params, authUrl }: Pick<LoginScreen, 'params' | 'authUrl'>,
  login: LoginDetails,
) {
  const demanded = { isPasswordReset: true, isUrlReset: false, canLoginAfterReset: true };
  if (params.encryptedString) {
    return { source: params as NewPasswordState, authRef: params.encryptedString, ...demanded };
  }
  if (AppHelper.shouldDisplayUnifiedLogin() && login.handleFirstTimeLogin && login.encryptedString) {
    return { source: login, authRef: login.encryptedString, ...demanded };
  }
  const isPasswordReset = authUrl !== null && isPasswordResetLink(authUrl);
  return {
    source: params as NewPasswordState,
    authRef: authUrl
      ? textAfter(withoutQuery(authUrl), isPasswordReset ? PASSWORD_RESET : WELCOME)
      : undefined,
    isPasswordReset,
    isUrlReset: Boolean(authUrl),
    canLoginAfterReset: false,
  };
}
