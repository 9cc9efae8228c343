import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { type AjaxFailure, MethodTypes } from '../core/requests/AjaxCaller';
import { requestText } from '../core/requests/request';
import { HTTP_STATUS_CODES } from '../core/requests/statusCodes';
import { StorageHelper } from '../core/storage/StorageHelper';
import { deviceInfo } from '../platform/device';
import { deviceFields } from './deviceFields';
import { getAuthUrl } from './getAuthUrl';
import { handleLoginResponse } from './handleLoginResponse';
import { getRefreshToken, removeRefreshToken } from './refreshToken';
import { isSignInRefusal } from './refusals';
import { identifyApp } from './startSession';
import { SERVICE_AWAY, type SignInFailure, type SignInRequest, type SignInResult } from './types';

const BAD_SIGN_IN = 12;
const WINDOW_PAUSE = 150;

function passwordFor(authManager: number, password: string): string {
  const { AuthManager, EncryptionConstants } = AppHelper;
  if (String(authManager) !== String(AuthManager.LOGIN_WITH_ENCRYPTION)) return password;
  return StorageHelper.getEncryptedValue(EncryptionConstants.KEY, EncryptionConstants.IV, password);
}

/** What the login screen gets to know about a failed request. */
function failureOf(failure: AjaxFailure, isRefresh: boolean): SignInFailure {
  const { status, statusText } = failure;
  const isRefusal = isSignInRefusal(failure);
  // Nobody typed a password for this sign-in, so the message must not call one wrong.
  if (isRefresh) {
    return isRefusal
      ? { failureMessage: CurrentLanguage.Language.login.sessionTimeout, isRefusal }
      : { failureCode: SERVICE_AWAY, status, statusText };
  }
  const failureCode = status === HTTP_STATUS_CODES.BAD_REQUEST ? BAD_SIGN_IN : status;
  return { failureCode, status, statusText, isRefusal };
}

async function requestSignIn(params: SignInRequest, deviceNotificationId: string): Promise<SignInResult> {
  const authManager = params.authManager ?? AppHelper.getAuthManagerType();
  const device = { ...(await deviceFields()), deviceNotificationId };
  identifyApp();

  const isRefresh = Boolean(params.refreshToken);
  const passwordPath = params.isReviewVersion ? 'api/account/signin' : 'api/account/securesignin';
  const body = isRefresh
    ? { stringParameter: params.refreshToken, uniqueID: Date.now(), ...device, authManager }
    : {
        UserName: params.username,
        Password: passwordFor(authManager, params.password ?? ''),
        Language: CurrentLanguage.languageLoginKey,
        SessionIdentifier: Date.now(),
        ...device,
        clientIdentifier: params.dbPointer || (AppHelper.isSpecific() ? AppHelper.getDbPointer() : ''),
        authManager,
      };
  let replyText: string;
  try {
    replyText = await requestText({
      serviceUrl: AppHelper.getApiUrl(isRefresh ? 'api/account/refreshToken' : passwordPath),
      callType: MethodTypes.POST,
      parameterString: JSON.stringify(body),
      // The login screen shows the failure, so the app-wide alert is not needed.
      suppressEvents: true,
    });
  } catch (failure) {
    throw failureOf(failure as AjaxFailure, isRefresh);
  }
  return handleLoginResponse(params, replyText, deviceNotificationId);
}

/**
 * Servers may take each refresh token only once. If another window of the browser has just used this one, the
 * token that it got in return will be stored in a moment.
 */
async function findNewerToken(refused: string): Promise<string | null> {
  for (let tries = deviceInfo.isBrowser ? 10 : 1; tries > 0; tries--) {
    const stored = await getRefreshToken();
    if (stored !== refused) return stored;
    if (tries > 1) await new Promise((resolve) => setTimeout(resolve, WINDOW_PAUSE));
  }
  return null;
}

/**
 * Signs in with a refresh token, otherwise with user name and password. Only a refusal by the server deletes
 * the stored refresh token.
 */
export async function loginOperation(
  params: SignInRequest,
  deviceNotificationId: string,
): Promise<SignInResult> {
  try {
    return await requestSignIn(params, deviceNotificationId);
  } catch (failure) {
    if (!(failure as SignInFailure).isRefusal) throw failure;
    const refreshToken = params.refreshToken && (await findNewerToken(params.refreshToken));
    if (refreshToken) {
      // The other window may have signed in at another organisation's server.
      await getAuthUrl({ refreshToken });
      return loginOperation({ ...params, refreshToken }, deviceNotificationId);
    }
    removeRefreshToken();
    throw failure;
  }
}
