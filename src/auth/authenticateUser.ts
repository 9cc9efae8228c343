// The steps of a sign-in, file by file:
// 1. authenticateUser         finds the servers and the way to sign in (password, link, sign-on page, stored token)
// 2. loginOperation           asks the server, or `outsideSignIn` does where a company's own service knows the person
// 3. handleLoginResponse      reads the reply and starts the session
// 4. handleAuthenticationFlow lets only learners and students in
// 5. routeSignInAnswer        opens the form for a first password or a one-time code, if the answer asks for one
// 6. onAuthenticationComplete sets up user, language and services
// 7. signInGates              opens what an organisation puts first, such as its terms, and then the first screen

import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { base64ToText } from '../core/lib/base64';
import { parseJson } from '../core/lib/parseJson';
import type { Navigation } from '../core/Navigation';
import { logFailure } from '../models/logFailure';
import { buildSettings } from '../platform/buildSettings';
import { network } from '../platform/network';
import { canBringCode } from '../platform/restart';
import { deleteFCMInstance } from '../shell/session/deleteFCMInstance';
import { updateState } from '../shell/store/actions';
import { AppActionTypes, LoginViewStates } from '../shell/store/actionTypes';
import type { AppDispatch } from '../shell/store/configureStore';
import { beginSignIn } from './beginSignIn';
import { getAuthUrl, NOT_KNOWN } from './getAuthUrl';
import { handleAuthenticationFlow } from './handleAuthenticationFlow';
import { inTurn } from './inTurn';
import { loginOperation } from './loginOperation';
import {
  fetchAuthTypeInfoFromUserRef,
  isHrAppEdition,
  validateOAuthValidation,
  validateThirdPartySSO,
} from './outsideSignIn';
import { proceedRegisterGuestURl } from './proceedRegisterGuestURl';
import { dropPushToken, getFCMToken, keepPushToken } from './pushToken';
import { isUnanswered } from './refusals';
import { routeSignInAnswer } from './routeSignInAnswer';
import { readSessionOwner } from './sessionOwner';
import { SignInStopped, showSignInFailure } from './showSignInFailure';
import { signInOffline } from './signInOffline';
import {
  NEW_VERSION,
  SERVICE_AWAY,
  type SignInAnswer,
  type SignInFailure,
  type SignInRequest,
  type SignInResult,
} from './types';

/**
 * Whether the company's own service has to check this token. The HR app's edition also gets tokens of the
 * platform.
 */
function isClientToken({ stringParameter = '', isKorvalToken }: SignInRequest): boolean {
  if (!stringParameter || isKorvalToken || !AppHelper.getThirdPartySSOUrl()) return false;
  if (!isHrAppEdition() || stringParameter.endsWith('/HRMS')) return true;
  try {
    return Boolean(parseJson(base64ToText(stringParameter))?.Token);
  } catch {
    return false;
  }
}

/** When the server refuses the stored sign-in, the token of a link or of the hosting app may still be good. */
async function renewSession(params: SignInRequest, token: string): Promise<SignInResult> {
  try {
    return await loginOperation(params, token);
  } catch (failure) {
    if (!params.stringParameter || !(failure as SignInFailure).isRefusal) throw failure;
    return requestSession({ ...params, refreshToken: null }, token).catch(() => {
      throw failure;
    });
  }
}

function requestSession(params: SignInRequest, token: string): Promise<SignInResult> {
  if (params.refreshToken) return renewSession(params, token);
  if (isClientToken(params)) return validateThirdPartySSO(params, { token });
  if (params.oAuthToken && AppHelper.isOAuth) return validateOAuthValidation(params, { token });
  if (params.stringParameter) return fetchAuthTypeInfoFromUserRef(params, token);
  return loginOperation(params, token);
}

/** Somebody who came as a guest and signed in instead still joins the guests' live session. */
async function joinAsGuest({ username, moduleId }: SignInRequest, answer: SignInAnswer) {
  // A sign-on page sends no name.
  const name = username || answer.authenticatedUser.userName;
  await proceedRegisterGuestURl({
    userName: name,
    firstName: name,
    email: name,
    password: buildSettings.GUEST_PASSWORD,
    moduleId,
    dbPointer: answer.authenticatedUser.dbPointer,
  });
}

/** Without a code or message, the stored sign-in wasn't refused: another try may work. */
function afterStoredSignIn(failure: unknown): unknown {
  const { failureCode, failureMessage } = (failure ?? {}) as SignInFailure;
  const isTold = failureCode || failureMessage || failure instanceof SignInStopped;
  return isTold ? failure : { failureCode: SERVICE_AWAY };
}

/**
 * If no server has answered, the token is still good. If the service doesn't know it, the link is to blame:
 * nobody has typed a password that could be wrong.
 */
function afterLink(failure: unknown): unknown {
  const { failureCode } = (failure ?? {}) as SignInFailure;
  if (isUnanswered(failure)) return { failureCode: SERVICE_AWAY } satisfies SignInFailure;
  if (failureCode !== NOT_KNOWN) return failure;
  return { failureMessage: CurrentLanguage.Language.login.invalidLinkMessage } satisfies SignInFailure;
}

/** Loads the texts of all screens: the login screen starts with only its own. */
async function fetchTexts() {
  try {
    await import('../core/languages/allTexts');
  } catch (failure) {
    if (!(await canBringCode())) throw failure;
    logFailure('App code', failure);
    throw { failureCode: NEW_VERSION } satisfies SignInFailure;
  }
}

/**
 * When a session runs out, nobody logs out, and the device still gets that person's notifications. Its push
 * token is deleted before somebody else signs in.
 */
async function deletePushTokenOfOthers({ refreshToken, username }: SignInRequest) {
  const last = await readSessionOwner();
  if (!refreshToken && last.userName && last.userName !== username) await deleteFCMInstance();
}

/** Whether the last session was that of somebody with the same user name in another organisation. */
async function followsNamesake({ refreshToken, username }: SignInRequest, { authResponse }: SignInResult) {
  const last = await readSessionOwner();
  if (refreshToken || !last.userName || last.userName !== username) return false;
  const dbPointer = typeof authResponse === 'string' ? '' : authResponse.authenticatedUser?.dbPointer;
  return !AppHelper.isPresentServer(last.server) || Boolean(dbPointer && dbPointer !== last.dbPointer);
}

/**
 * Cancels the running sign-in when somebody goes back. Its requests may still end, but they sign nobody in.
 */
export function cancelSignIn() {
  beginSignIn();
  AppHelper.storeUserToken('');
  dropPushToken();
}

/**
 * The one way in, for forms, links, sign-on pages and stored tokens alike. `removeListeners` is called once the
 * servers are known, before the sign-in itself.
 */
export const authenticateUser =
  (params: SignInRequest, navigation: Navigation, removeListeners: () => void = () => {}) =>
  async (dispatch: AppDispatch): Promise<void> => {
    const isOvertaken = beginSignIn(params.stringParameter);

    const ask = async (): Promise<SignInResult | null> => {
      if (isOvertaken()) return null;
      const [token] = await Promise.all([
        deletePushTokenOfOthers(params).then(() => getFCMToken(params.username)),
        getAuthUrl(params),
      ]);
      keepPushToken(token);
      removeListeners();
      let result = await requestSession(params, token);
      // Only the answer names the organisation. By then, the server has been sent the other person's push
      // token, so it is asked again with a new one.
      if (!isOvertaken() && (await followsNamesake(params, result))) {
        await deleteFCMInstance();
        const newToken = await getFCMToken(params.username);
        keepPushToken(newToken);
        result = await requestSession(params, newToken);
      }
      // This sign-in was cancelled or overtaken, but its reply has stored an access token.
      if (isOvertaken()) AppHelper.storeUserToken('');
      return result;
    };

    const signIn = async () => {
      const { isConnected } = await network.getState();
      AppHelper.setOnlineStatus(isConnected);
      if (!isConnected || params.isOffline) {
        await fetchTexts();
        await signInOffline(params, navigation, dispatch, isOvertaken);
        return;
      }
      const [result] = await Promise.all([inTurn(ask), fetchTexts()]);
      if (!result || isOvertaken()) return;
      const { authResponse, token } = result;
      await handleAuthenticationFlow(authResponse, dispatch, token);
      if (params.isGuestLogin) {
        // Forget the guest login before registering: if that is refused, the next try signs in without it.
        dispatch(updateState({ isGuestLogin: false }));
        if (typeof authResponse !== 'string' && authResponse.accessToken) {
          await joinAsGuest(params, authResponse);
        }
      }
      if (isOvertaken()) return;
      await routeSignInAnswer(result, params, navigation, dispatch);
    };

    dispatch({ type: AppActionTypes.LOGIN_REQUEST_PENDING });
    // Clear the last failure's message, or it would be shown for the next failure.
    dispatch(updateState({ loginViewState: LoginViewStates.SIGNING_IN, failureMessage: '' }));
    try {
      await signIn();
    } catch (failure) {
      if (isOvertaken()) return;
      if (params.refreshToken) showSignInFailure(afterStoredSignIn(failure), dispatch, failure);
      else showSignInFailure(params.isLinkToken ? afterLink(failure) : failure, dispatch, failure);
    }
  };
