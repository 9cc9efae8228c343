import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { decodeUri } from '../../platform/decodeUri';
import type { AppDispatch } from '../../shell/store/configureStore';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { useLatest } from '../../ui/useLatest';
import { beginSignIn } from '../beginSignIn';
import { getAuthUrl } from '../getAuthUrl';
import { updateUserContextInformation } from '../handleAuthenticationFlow';
import { logSignInFailure } from '../logSignInFailure';
import { onAuthenticationComplete } from '../onAuthenticationComplete';
import { _FCMToken } from '../pushToken';
import { isSignInRefusal, isUnanswered } from '../refusals';
import { showSignInFailure } from '../showSignInFailure';
import { startSession, startTelemetry } from '../startSession';
import type { SignInAnswer, SignInRequest } from '../types';
import { isLinkRefused, linkErrorText, resetErrorText } from './passwordErrors';
import { ResetPasswordAPIHandler, TwoFactorAuthenticationApiHelper } from './requests';

export interface NewPasswordContext {
  /** The link's reference; a welcome link sends it as it came, a reset link decoded. */
  authRef?: string;
  /** False: a welcome link, on which somebody sets their first password. */
  isPasswordReset: boolean;
  isUrlReset?: boolean;
  canLoginAfterReset: boolean;
  isForgotCredentials?: boolean;
  intermediateAccessToken: string;
  request?: SignInRequest;
  dispatch?: AppDispatch;
  navigation: Navigation;
  /** `isUnchanged`: the old password is certainly still the right one. */
  onCancel: (isUnchanged: boolean) => void;
  triggerLogin: (userName: string, password: string) => void;
}

const { postAPICall } = ResetPasswordAPIHandler;

const showError = (message: string) =>
  AppAlert.show({ title: CurrentLanguage.Language.common.alert.error, message });

/**
 * What is wrong with a link: a text to show, "" to leave the form without a message, or null if the link is
 * good.
 */
async function findLinkFault({ isPasswordReset, authRef }: NewPasswordContext): Promise<string | null> {
  if (!isPasswordReset) {
    const reply = await postAPICall('api/account/validateWelcomeEmailLink', { authRef });
    return reply?.isValid ? null : '';
  }
  const reply = await postAPICall('api/account/validatePasswordResetLink', {
    stringParameter: decodeUri(authRef ?? ''),
  });
  if (reply?.errorResponse === null) return null;
  return reply?.errorResponse || CurrentLanguage.Language.common.emptyView.somethingIsBroken;
}

/** Checks the link that led here, saves the new password, and signs in or goes back to the login form. */
export function useNewPassword(context: NewPasswordContext) {
  const { authRef, isPasswordReset, isUrlReset = false } = context;
  const [isDisableViews, setDisableViews] = useState(false);
  const [isEntering, setEntering] = useState(false);
  const ownDispatch = useDispatch<AppDispatch>();
  const isSending = useRef(false);
  const latest = useLatest(context);
  const isLeft = useRef(false);
  const isServerKnown = useRef(false);
  /** The new password was saved, or no answer said whether it was. */
  const mayBeSaved = useRef(false);

  /** The login screen reads this when the next link arrives: the system may open the app with the same one again. */
  const markLinkUsed = () => StorageHelper.setItem(StorageHelper.keys.keyPasswordResetSuccess, authRef);

  const leave = () => {
    isLeft.current = true;
    latest.current.onCancel(!isSending.current && !mayBeSaved.current);
  };

  const showErrorUnlessLeft = (message: string) => {
    if (!isLeft.current) showError(message);
  };

  /**
   * Says that the password was changed, unless the person has left and somebody else has signed in by now.
   */
  const showChanged = () => {
    if (isLeft.current && AppHelper.retrieveUserToken()) return;
    showSnackbar({
      text: CurrentLanguage.Language.login.passwordUpdatedMessage,
      duration: SNACKBAR_DURATION,
      backgroundColor: CurrentTheme.Theme.SUCCESS,
    });
  };

  const findServer = async () => {
    const isWanted = () => !isLeft.current && latest.current.authRef === authRef;
    await getAuthUrl({ forgotPasswordString: decodeUri(authRef ?? '') }, '', isWanted);
    isServerKnown.current = true;
  };

  const validate = useEffectEvent(async (isCurrent: () => boolean) => {
    try {
      await findServer();
    } catch {
      return;
    }
    // A check that failed says nothing about the link: the servers judge it again with the new password.
    const fault = await findLinkFault(latest.current).catch((failure) =>
      isSignInRefusal(failure) ? linkErrorText(failure) : null,
    );
    if (fault === null || !isCurrent() || isLeft.current) return;
    // A new password was sent in the meantime, which may be what used up the link.
    if (isSending.current || mayBeSaved.current) return;
    await markLinkUsed();
    if (fault) showError(fault);
    leave();
  });
  useEffect(() => {
    isLeft.current = false;
    isServerKnown.current = false;
    let isCurrent = true;
    if (authRef) void validate(() => isCurrent);
    return () => {
      isCurrent = false;
      isLeft.current = true;
    };
  }, [authRef]);

  const save = async (path: string, body: object) => {
    try {
      return await postAPICall(path, body);
    } catch (failure) {
      mayBeSaved.current ||= isUnanswered(failure);
      throw failure;
    }
  };

  const finishSignIn = async (password: string) => {
    const { intermediateAccessToken, request, navigation } = latest.current;
    const dispatch = latest.current.dispatch ?? ownDispatch;
    let answer: SignInAnswer;
    try {
      answer = await TwoFactorAuthenticationApiHelper.finalizeAuthentication(intermediateAccessToken);
    } finally {
      if (isLeft.current) showChanged();
    }
    if (isLeft.current) return;
    // The session begins now: hide the way back. What fails from here on is a failed sign-in, and the login
    // screen says so.
    setEntering(true);
    const isOvertaken = beginSignIn();
    try {
      startTelemetry(answer);
      startSession(answer);
      await updateUserContextInformation(answer, dispatch, _FCMToken);
      if (isOvertaken()) return;
      await onAuthenticationComplete(answer, navigation, { ...request, password }, dispatch);
    } catch (failure) {
      if (isOvertaken()) return;
      if (!isLeft.current) leave();
      showSignInFailure(failure, dispatch);
    }
  };

  const resetPassword = async (password: string) => {
    const { isForgotCredentials, canLoginAfterReset } = latest.current;
    const reply = await save('api/account/resetPassword', {
      userInfo: decodeUri(authRef ?? ''),
      password,
    });
    if (!reply) {
      await markLinkUsed();
      showErrorUnlessLeft(CurrentLanguage.Language.common.emptyView.somethingIsBroken);
      return;
    }
    mayBeSaved.current = true;
    if (isUrlReset) await markLinkUsed();
    if (canLoginAfterReset && !isForgotCredentials && !isLeft.current) {
      await finishSignIn(password);
      return;
    }
    showChanged();
    if (!isLeft.current) leave();
  };

  const setFirstPassword = async (newPassword: string) => {
    const reply = await save('api/account/resetPasswordfortheFirstTime', {
      authRef,
      uniqueID: Date.now(),
      newPassword,
    });
    await markLinkUsed();
    if (reply?.authResult) {
      if (isLeft.current) {
        showChanged();
        return;
      }
      leave();
      latest.current.triggerLogin(reply.authenticatedUser?.userName, newPassword);
      return;
    }
    showErrorUnlessLeft(CurrentLanguage.Language.common.emptyView.somethingIsBroken);
  };

  const submit = async (password: string) => {
    if (isSending.current) return;
    isSending.current = true;
    setDisableViews(true);
    try {
      if (isUrlReset && !isServerKnown.current) await findServer();
      await (isPasswordReset ? resetPassword : setFirstPassword)(password);
    } catch (failure) {
      if (isLinkRefused(failure)) await markLinkUsed();
      if (!isLeft.current) logSignInFailure(failure);
      showErrorUnlessLeft(resetErrorText(failure, mayBeSaved.current));
    }
    isSending.current = false;
    setDisableViews(false);
  };

  return { isDisableViews, isEntering, submit, leave };
}
