import { AppHelper } from '../core/AppHelper';
import { googleAccounts } from '../platform/accounts';
import { updateState } from '../shell/store/actions';
import { AppActionTypes, LoginViewStates } from '../shell/store/actionTypes';
import type { AppDispatch } from '../shell/store/configureStore';
import { logSignInFailure } from './logSignInFailure';
import { isUnanswered, unansweredText } from './refusals';
import type { SignInFailure } from './types';
import { isEnteredFromOutside } from './waysIn';

/** Thrown when a sign-in ends and the person has been shown why. */
export class SignInStopped extends Error {}

function tell(failure: unknown, dispatch: AppDispatch) {
  const { failureCode, failureMessage } = (failure ?? {}) as SignInFailure;
  const ended = { loginViewState: LoginViewStates.NORMAL, isAutoLogin: !AppHelper.allowLogin() };
  if (failureCode) dispatch(updateState({ ...ended, failureCode }));
  else if (failureMessage) dispatch(updateState({ ...ended, failureCode: -1, failureMessage }));
  else {
    if (isUnanswered(failure)) dispatch(updateState({ failureMessage: unansweredText() }));
    dispatch({ type: AppActionTypes.LOGIN_REQUEST_FAILED });
  }
}

/**
 * Ends a sign-in that failed. The login screen reads the reason from the `loginDetails` slice and shows it
 * once. `cause` is for the log, if it says more than what people are shown.
 */
export function showSignInFailure(failure: unknown, dispatch: AppDispatch, cause = failure) {
  googleAccounts.signOut().catch(() => undefined);
  AppHelper.forgetUserToken();
  if (!(failure instanceof SignInStopped)) {
    logSignInFailure(cause);
    tell(failure, dispatch);
  }
  // In an edition without a form, the failure has hidden the other ways to sign in, too: show them again.
  if (!AppHelper.allowLogin() && !isEnteredFromOutside()) dispatch(updateState({ isAutoLogin: false }));
}
