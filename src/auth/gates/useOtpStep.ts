import { useEffect, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { LoginViewStates } from '../../shell/store/actionTypes';
import type { AppDispatch } from '../../shell/store/configureStore';
import { onAuthenticationComplete } from '../onAuthenticationComplete';
import { TwoFactorAuthenticationApiHelper } from '../passwords/requests';
import type { OtpStepConfig, SignInAnswer, SignInRequest } from '../types';
import { announceRefusal } from './announceRefusal';
import { otpRefusalText } from './otpRefusalText';
import { TwoFactorAuthenticationHelper } from './TwoFactorAuthenticationHelper';

export interface OtpStepParams {
  authResponse: SignInAnswer;
  /** The step belongs to a recovery of credentials, not to a sign-in. */
  isForgotCredentials?: boolean;
  request?: SignInRequest;
  dispatch?: AppDispatch;
}

const defaults: Required<OtpStepConfig> = {
  isNumericOnly: true,
  otpLength: 4,
  resendOtpIntervalSecs: 30,
  allowedRetryCount: 3,
  allowedResendCount: 3,
};

/** Sends a one-time code, checks what was typed, and leads on. */
export function useOtpStep(params: OtpStepParams, navigation: any) {
  const { authResponse, isForgotCredentials = false, request, dispatch } = params;
  const { initialPasswordSetup, availableAdditionalAuthSteps } = authResponse;
  const intermediateToken = authResponse.intermediateToken ?? '';
  const config: Required<OtpStepConfig> = {
    ...defaults,
    ...TwoFactorAuthenticationHelper.getOtpAdditionalConfig(availableAdditionalAuthSteps),
  };

  const [isSending, setSending] = useState(true);
  const [destination, setDestination] = useState<{ email?: string; mobile?: string }>({});
  const [code, setCode] = useState('');
  const [isBusy, setBusy] = useState(false);
  const [canResend, setCanResend] = useState(false);
  const [isResendOffered, setResendOffered] = useState(true);
  const counts = useRef({ refusals: 0, resends: 0 });
  const isLeft = useRef(false);

  const leave = (parameters: object) => {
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
          buttons: [{ text: 'Ok', style: 'cancel' }],
        });
        backToLogin();
      },
      () => {
        if (isLeft.current) return;
        setSending(false);
        setCanResend(true);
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
      // Without a reply nothing was refused: the offer comes back with the next countdown.
      if ((failure as AjaxFailure | undefined)?.status) setResendOffered(false);
      announceRefusal(CurrentLanguage.Language.common.alert.somethingWentWrong);
    }
  };

  const refuse = () => {
    if (isLeft.current) return;
    setBusy(false);
    counts.current.refusals += 1;
    if (counts.current.refusals <= config.allowedRetryCount) {
      announceRefusal(CurrentLanguage.Language.login.invalidOtp);
      return;
    }
    announceRefusal('You’ve reached the maximum retry attempts. Please try again');
    backToLogin(LoginViewStates.NORMAL);
  };

  const finalize = async () => {
    const answer: SignInAnswer =
      await TwoFactorAuthenticationApiHelper.finalizeAuthentication(intermediateToken);
    if (isLeft.current) return;
    setBusy(false);
    AppHelper.storeUserToken(answer.accessToken ?? '');
    await onAuthenticationComplete(answer, navigation, request, dispatch);
  };

  const verify = async () => {
    if (isBusy) return;
    setBusy(true);
    try {
      const reply = await TwoFactorAuthenticationApiHelper.verifyingOtp(code, intermediateToken);
      if (isLeft.current) return;
      if (!isForgotCredentials && (initialPasswordSetup !== 1 || reply?.hasSession)) {
        await finalize();
        return;
      }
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
    } catch {
      refuse();
    }
  };

  return {
    config,
    isSending,
    destination,
    code,
    setCode,
    isBusy,
    verify,
    canResend,
    offerResend: () => setCanResend(true),
    isResendOffered,
    resend,
    backToLogin: () => backToLogin(),
  };
}
