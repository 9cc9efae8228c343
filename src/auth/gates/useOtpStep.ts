import { useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readNumber } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { showAlert } from '../../core/notices';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { LoginViewStates } from '../../shell/store/actionTypes';
import type { AppDispatch, AppStore } from '../../shell/store/configureStore';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { announceRefusal } from '../announceRefusal';
import { beginSignIn } from '../beginSignIn';
import { getLoginErrorMessage } from '../getLoginErrorMessage';
import { updateUserContextInformation } from '../handleAuthenticationFlow';
import { logSignInFailure } from '../logSignInFailure';
import { onAuthenticationComplete } from '../onAuthenticationComplete';
import { TwoFactorAuthenticationApiHelper } from '../passwords/requests';
import { _FCMToken } from '../pushToken';
import { isSignInRefusal, isUnanswered, unansweredText } from '../refusals';
import { showSignInFailure } from '../showSignInFailure';
import { startSession, startTelemetry } from '../startSession';
import type { LoginScreenParams, OtpStepConfig, SignInAnswer, SignInRequest } from '../types';
import { otpRefusalText } from './otpRefusalText';
import { TwoFactorAuthenticationHelper } from './TwoFactorAuthenticationHelper';

export interface OtpStepParams {
  authResponse: SignInAnswer;
  /** The step belongs to a recovery of credentials, not to a sign-in. */
  isForgotCredentials?: boolean;
  request?: SignInRequest;
  dispatch?: AppDispatch;
}

function configOf({ availableAdditionalAuthSteps }: SignInAnswer): Required<OtpStepConfig> {
  const given = TwoFactorAuthenticationHelper.getOtpAdditionalConfig(availableAdditionalAuthSteps);
  return {
    isNumericOnly: given.isNumericOnly ?? true,
    otpLength: readNumber(given.otpLength, 4),
    resendOtpIntervalSecs: given.resendOtpIntervalSecs ?? 30,
    allowedRetryCount: given.allowedRetryCount ?? 3,
    allowedResendCount: given.allowedResendCount ?? 3,
  };
}

/** Sends a one-time code, checks what was typed, and opens the next step. */
export function useOtpStep(params: OtpStepParams, navigation: Navigation) {
  const { authResponse, isForgotCredentials = false, request, dispatch } = params;
  const { initialPasswordSetup } = authResponse;
  const intermediateToken = authResponse.intermediateToken ?? '';
  const config = configOf(authResponse);
  const store = useStore() as AppStore;

  const [isSending, setSending] = useState(true);
  const [destination, setDestination] = useState<{ email?: string; mobile?: string }>({});
  const [code, setCode] = useState('');
  const [isBusy, setBusy] = useState(false);
  const [isEntering, setEntering] = useState(false);
  const [canResend, setCanResend] = useState(false);
  const [isResendOffered, setResendOffered] = useState(true);
  const counts = useRef({ refusals: 0, resends: 0 });
  const isLeft = useRef(false);

  const leave = (parameters: LoginScreenParams) => {
    isLeft.current = true;
    replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, parameters);
  };
  const backToLogin = (
    loginViewState: number = isForgotCredentials ? LoginViewStates.FORGOT_PASSWORD : LoginViewStates.NORMAL,
  ) => leave({ loginViewState, isAutoLogin: false });

  // biome-ignore lint/correctness/useExhaustiveDependencies: one code for each visit
  useEffect(() => {
    isLeft.current = false;
    TwoFactorAuthenticationApiHelper.sendOtp(intermediateToken).then(
      (reply) => {
        if (isLeft.current) return;
        setSending(false);
        if (reply?.type === 'success') {
          setDestination({ email: reply.maskedEmailAddress, mobile: reply.maskedMobileNumber });
          return;
        }
        showAlert({
          title: CurrentLanguage.Language.common.alert.error,
          message: otpRefusalText(reply),
          buttons: [{ text: CurrentLanguage.Language.common.okButton, style: 'cancel' }],
        });
        backToLogin();
      },
      (failure) => {
        if (isLeft.current) return;
        setSending(false);
        setCanResend(true);
        logSignInFailure(failure);
        announceRefusal(CurrentLanguage.Language.common.alert.somethingWentWrong);
      },
    );
    return () => {
      isLeft.current = true;
    };
  }, []);

  const resend = async () => {
    setCanResend(false);
    try {
      await TwoFactorAuthenticationApiHelper.resendOtp(intermediateToken);
      counts.current.resends += 1;
      if (isLeft.current || counts.current.resends <= config.allowedResendCount) return;
      setResendOffered(false);
      announceRefusal('You’ve reached the maximum resend attempts. Please try again');
    } catch (failure) {
      if (isLeft.current) return;
      // Only a refusal takes the link for another code away. After other failures it works again when the
      // countdown is over.
      if (isSignInRefusal(failure)) setResendOffered(false);
      logSignInFailure(failure);
      announceRefusal(CurrentLanguage.Language.common.alert.somethingWentWrong);
    }
  };

  /**
   * Handles a check that failed. Only a "no" from the server means that the code was wrong; without an
   * answer, the try doesn't count.
   */
  const refuse = (failure: unknown) => {
    if (isLeft.current) return;
    setBusy(false);
    if (isUnanswered(failure)) {
      logSignInFailure(failure);
      announceRefusal(unansweredText());
      return;
    }
    counts.current.refusals += 1;
    if (counts.current.refusals <= config.allowedRetryCount) {
      announceRefusal(CurrentLanguage.Language.login.invalidOtp);
      return;
    }
    announceRefusal('You’ve reached the maximum retry attempts. Please try again');
    backToLogin(LoginViewStates.NORMAL);
  };

  /**
   * Starts the session after a right code. If this fails, the login form opens: another code would not help.
   */
  const enter = async (answer: SignInAnswer) => {
    const login = () => store.getState().loginDetails;
    const isOvertaken = beginSignIn();
    try {
      startTelemetry(answer);
      startSession(answer);
      await updateUserContextInformation(answer, store.dispatch, _FCMToken);
      if (isOvertaken()) return;
      const isReviewVersion = request?.isReviewVersion;
      await onAuthenticationComplete(answer, navigation, request, store.dispatch, _FCMToken, isReviewVersion);
      // The login screen is where people accept cookies.
      const { loginViewState } = login();
      if (loginViewState === LoginViewStates.COOKIE_CONSENT) leave({ loginViewState });
    } catch (failure) {
      if (isOvertaken()) return;
      showSignInFailure(failure, store.dispatch);
      announceRefusal(getLoginErrorMessage(login()));
      backToLogin(LoginViewStates.NORMAL);
    }
  };

  const verify = async () => {
    if (isBusy) return;
    setBusy(true);
    // Close the message about the last code, or it would stay on the next screen.
    Snackbar.dismiss();
    let answer: SignInAnswer;
    try {
      const reply = await TwoFactorAuthenticationApiHelper.verifyingOtp(code, intermediateToken);
      if (isLeft.current) return;
      if (isForgotCredentials || (initialPasswordSetup === 1 && !reply?.hasSession)) {
        leave({
          loginViewState: LoginViewStates.RESET_PASSWORD,
          encryptedString: reply?.data,
          intermediateAccessToken: intermediateToken,
          passwordComplexityRules: reply?.passwordComplexityRules,
          passwordRegex: reply?.passwordRegex,
          request,
          dispatch,
          isForgotCredentials,
        });
        return;
      }
      answer = await TwoFactorAuthenticationApiHelper.finalizeAuthentication(intermediateToken);
    } catch (failure) {
      refuse(failure);
      return;
    }
    if (isLeft.current) return;
    // The session begins now: hide the link that leads back.
    setEntering(true);
    await enter(answer);
  };

  return {
    config,
    isSending,
    destination,
    code,
    setCode,
    isBusy,
    isEntering,
    verify,
    canResend,
    offerResend: () => setCanResend(true),
    isResendOffered,
    resend,
    backToLogin: () => backToLogin(),
  };
}
