import { AppHelper } from '../core/AppHelper';
import { parseJson } from '../core/lib/parseJson';
import type { Navigation } from '../core/Navigation';
import { replaceCurrentScreenWithScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { updateState } from '../shell/store/actions';
import { LoginViewStates } from '../shell/store/actionTypes';
import type { AppDispatch } from '../shell/store/configureStore';
import { TwoFactorAuthenticationHelper } from './gates/TwoFactorAuthenticationHelper';
import { isDefaultPasswordChangeFlow } from './handleLoginResponse';
import { onAuthenticationComplete } from './onAuthenticationComplete';
import type { NewPasswordState, SignInAnswer, SignInRequest, SignInResult } from './types';

/** Has the person choose a first password; their sign-in continues from there. */
export function handleFirstTimeLogin(
  answer: SignInAnswer,
  navigation: Navigation,
  dispatch: AppDispatch,
  request: SignInRequest,
) {
  const state: NewPasswordState & { loginViewState: number } = {
    loginViewState: LoginViewStates.RESET_PASSWORD,
    intermediateAccessToken: answer.intermediateToken ?? undefined,
    encryptedString: answer.passwordResetData ?? '',
    passwordComplexityRules: answer.passwordComplexityRules ?? '',
    passwordRegex: answer.passwordRegex ?? '',
    request,
    dispatch,
    isForgotCredentials: false,
  };
  if (AppHelper.shouldDisplayUnifiedLogin()) {
    dispatch(updateState({ ...state, handleFirstTimeLogin: true }));
  } else {
    replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, state);
  }
}

/** Opens what the answer asks for: a first password, a one-time code, or the session itself. */
export async function routeSignInAnswer(
  { authResponse, token }: SignInResult,
  request: SignInRequest,
  navigation: Navigation,
  dispatch: AppDispatch,
): Promise<void> {
  const answer =
    typeof authResponse === 'string' ? parseJson<SignInAnswer | null>(authResponse) : authResponse;
  if (!answer) throw new Error('The answer to the sign-in cannot be read');
  if (isDefaultPasswordChangeFlow(answer)) {
    handleFirstTimeLogin(answer, navigation, dispatch, request);
  } else if (TwoFactorAuthenticationHelper.isOtpAuthAvailable(answer)) {
    replaceCurrentScreenWithScreen(navigation, RouteNames.OTP_VIEW, {
      authResponse: answer,
      request,
      dispatch,
    });
  } else {
    await onAuthenticationComplete(answer, navigation, request, dispatch, token);
  }
}
