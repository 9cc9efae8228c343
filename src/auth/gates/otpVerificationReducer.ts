interface OtpVerificationState {
  isOTPSent: boolean;
  /** With its country code, without "+". */
  mobileNumber: string;
  isSendingOTP: boolean;
  /** One text of at most one character for each box. */
  OTP: string[];
  OTPError: { message?: string } | null;
  isVerifyingOTP: boolean;
  canEnableResendOTP: boolean;
  canShowRetryOTP: boolean;
  canShowVerifyOTP: boolean;
}

type OtpVerificationAction =
  | { type: 'SET_MOBILE_NUMBER'; payload: string }
  | { type: 'NAVIGATE_TO_CHANGE_MOBILE'; payload: string[] }
  | { type: 'SET_OTP_SENT' | 'SET_SENDING_OTP' | 'SET_VERIFYING_OTP' }
  | { type: 'SEND_OTP_ERROR'; payload: OtpVerificationState['OTPError'] }
  | {
      type: 'VERIFY_OTP_ERROR';
      payload: Pick<OtpVerificationState, 'OTP' | 'OTPError'> &
        Partial<Pick<OtpVerificationState, 'canShowRetryOTP' | 'canShowVerifyOTP'>>;
    }
  | { type: 'UPDATE_OTP'; payload: { text: string; index: number } }
  | { type: 'TOGGLE_RESEND_OTP'; payload: boolean };

export const initialOtpVerification: OtpVerificationState = {
  isOTPSent: false,
  mobileNumber: '',
  isSendingOTP: false,
  OTP: [],
  OTPError: null,
  isVerifyingOTP: false,
  canEnableResendOTP: false,
  canShowRetryOTP: true,
  canShowVerifyOTP: true,
};

export function otpVerificationReducer(
  state: OtpVerificationState,
  action: OtpVerificationAction,
): OtpVerificationState {
  switch (action.type) {
    case 'SET_MOBILE_NUMBER':
      return { ...state, mobileNumber: action.payload };
    case 'SET_SENDING_OTP':
      return { ...state, isSendingOTP: true, OTPError: null };
    case 'SET_OTP_SENT':
      return { ...state, isOTPSent: true };
    case 'SEND_OTP_ERROR':
      return { ...state, isSendingOTP: false, OTPError: action.payload };
    case 'SET_VERIFYING_OTP':
      return { ...state, isVerifyingOTP: true, OTPError: null };
    case 'NAVIGATE_TO_CHANGE_MOBILE':
      return { ...initialOtpVerification, mobileNumber: state.mobileNumber, OTP: action.payload };
    case 'VERIFY_OTP_ERROR':
      return { ...state, ...action.payload, isVerifyingOTP: false };
    case 'UPDATE_OTP': {
      const { text, index } = action.payload;
      return { ...state, OTP: state.OTP.map((held, at) => (at === index ? text : held)) };
    }
    case 'TOGGLE_RESEND_OTP':
      return {
        ...state,
        canEnableResendOTP: action.payload,
        OTPError: action.payload ? null : state.OTPError,
      };
    default:
      return state;
  }
}
