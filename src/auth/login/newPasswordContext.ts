import { AppHelper } from '../../core/AppHelper';
import { isPasswordResetLink } from '../../shell/links/urlRouteTypes';
import type { LoginDetails } from '../../shell/store/reducers';
import type { NewPasswordState } from '../types';
import { linkReference } from './linkReference';
import type { LoginScreen } from './loginScreen';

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
  return {
    source: params as NewPasswordState,
    authRef: authUrl ? linkReference(authUrl) : undefined,
    isPasswordReset: authUrl !== null && isPasswordResetLink(authUrl),
    isUrlReset: Boolean(authUrl),
    canLoginAfterReset: false,
  };
}
