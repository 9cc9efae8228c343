import { useReducer, useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { onlyDigits } from '../../core/lib/plainDigits';
import { readNumber } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { useIsMounted } from '../../ui/useIsMounted';
import { logSignInFailure } from '../logSignInFailure';
import { afterMobileNumber, type SignedInUser } from '../signInGates';
import { sendOTP, updateMobileNumberToProfile, verifyOTP } from './mobileNumberRequests';
import { initialOtpVerification, otpVerificationReducer } from './otpVerificationReducer';

const { keys } = StorageHelper;

/** A refusal has a text of the server; a request without a reply gets one of ours. */
function reasonOf(refusal: any): { message: string } | null {
  if (refusal === undefined) return null;
  return { message: refusal?.message || CurrentLanguage.Language.common.alert.somethingWentWrong };
}

/** How many digits the code has. A setting without a usable number would leave no box to type in. */
function digitCount(): number {
  const count = Math.trunc(readNumber(ApplicationSettingsHelper.otpLength, 0));
  return count > 0 ? count : 4;
}

/** Proves that the signed-in person holds a mobile number, and saves it in their profile. */
export function useMobileVerification(authenticatedUser: SignedInUser, navigation: Navigation) {
  const emptyBoxes = () => Array<string>(digitCount()).fill('');
  const [state, dispatch] = useReducer(otpVerificationReducer, null, () => ({
    ...initialOtpVerification,
    mobileNumber:
      onlyDigits(String(authenticatedUser.mobileNumber ?? '')) ||
      String(AppHelper.OTPProviderDefaultCountryCode),
    OTP: emptyBoxes(),
  }));
  const { userId } = authenticatedUser;
  const isMounted = useIsMounted();
  /** Goes up when the person changes the number. Replies about an earlier number are then ignored. */
  const turn = useRef(0);
  /** The code that has proved the number. A server takes it once, but saving the number may need another try. */
  const rightCode = useRef('');

  const ask = async () => {
    const own = turn.current;
    try {
      await sendOTP(state.mobileNumber);
      return true;
    } catch (refusal) {
      if (own !== turn.current) return false;
      logSignInFailure(refusal);
      dispatch({ type: 'SEND_OTP_ERROR', payload: reasonOf(refusal) });
      return false;
    }
  };

  const send = async () => {
    if (state.isSendingOTP || state.isOTPSent) return;
    dispatch({ type: 'SET_SENDING_OTP' });
    if (await ask()) dispatch({ type: 'SET_OTP_SENT' });
  };

  const resend = () => {
    dispatch({ type: 'TOGGLE_RESEND_OTP', payload: false });
    void ask();
  };

  const verify = async () => {
    const own = turn.current;
    const code = state.OTP.join('');
    dispatch({ type: 'SET_VERIFYING_OTP' });
    try {
      if (code !== rightCode.current) await verifyOTP(code);
      if (own !== turn.current) return;
      rightCode.current = code;
      await updateMobileNumberToProfile(userId, state.mobileNumber);
    } catch (refusal) {
      if (own !== turn.current) return;
      logSignInFailure(refusal);
      dispatch({ type: 'VERIFY_OTP_ERROR', payload: { OTP: emptyBoxes(), OTPError: reasonOf(refusal) } });
      return;
    }
    if (own !== turn.current) return;
    void StorageHelper.setItem(keys.keyOtp + userId, AppHelper.otpOpenState);
    if (isMounted.current) await afterMobileNumber(authenticatedUser, navigation);
  };

  return {
    state,
    send,
    resend,
    verify,
    changeNumber: (text: string) => dispatch({ type: 'SET_MOBILE_NUMBER', payload: text }),
    changeBox: (text: string, index: number) => dispatch({ type: 'UPDATE_OTP', payload: { text, index } }),
    offerResend: () => dispatch({ type: 'TOGGLE_RESEND_OTP', payload: true }),
    returnToNumber: () => {
      turn.current += 1;
      rightCode.current = '';
      dispatch({ type: 'NAVIGATE_TO_CHANGE_MOBILE', payload: emptyBoxes() });
    },
  };
}
