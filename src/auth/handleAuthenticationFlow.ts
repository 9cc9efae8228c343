import { AppHelper } from '../core/AppHelper';
import { parseJson } from '../core/lib/parseJson';
import { httpClient } from '../core/requests/httpClient';
import { AppActionTypes } from '../shell/store/actionTypes';
import type { AppDispatch } from '../shell/store/configureStore';
import { TwoFactorAuthenticationHelper } from './gates/TwoFactorAuthenticationHelper';
import { isDefaultPasswordChangeFlow } from './handleLoginResponse';
import { dropPushToken } from './pushToken';
import { SignInStopped } from './showSignInFailure';
import type { SignInAnswer, SignInFailure, SignInResult } from './types';

const isLearning = (context: number) =>
  context === AppHelper.UserContexts.LEARNER || context === AppHelper.UserContexts.STUDENT;

/**
 * Lets only learners and students in. For people with several roles, the server is sent the one they use
 * here.
 */
export async function updateUserContextInformation(
  authResponse: SignInAnswer,
  dispatch: AppDispatch,
  token: string,
): Promise<SignInResult> {
  const { contexts: text, clientSegment } = authResponse.authenticatedUser;
  const contexts: number[] = parseJson(text) ?? [];
  if (!contexts.some(isLearning)) {
    // End the session before the alert is shown: alerts close when a session ends.
    AppHelper.forgetUserToken();
    dropPushToken();
    dispatch({ type: AppActionTypes.LOGIN_LEARNER_CONTEXT_ERROR });
    throw new SignInStopped();
  }
  if (contexts.length > 1) {
    const { STUDENT, LEARNER } = AppHelper.UserContexts;
    const reply = await httpClient.postJson(AppHelper.getApiUrl('api/account/updateUserSession'), {
      lastLoggedInMode: clientSegment === 'K12' ? STUDENT : LEARNER,
      isLoggedOut: false,
    });
    if (!reply.ok) throw { status: reply.status } satisfies SignInFailure;
  }
  return { authResponse, token };
}

/**
 * Checks the person's role when the answer starts a session. An answer that asks for another step first, such
 * as a one-time code, is returned unchecked.
 */
export async function handleAuthenticationFlow(
  authResponse: SignInAnswer | string,
  dispatch: AppDispatch,
  token: string,
): Promise<SignInResult> {
  const isPending =
    typeof authResponse === 'string' ||
    isDefaultPasswordChangeFlow(authResponse) ||
    TwoFactorAuthenticationHelper.isOtpAuthAvailable(authResponse);
  return isPending ? { authResponse, token } : updateUserContextInformation(authResponse, dispatch, token);
}
