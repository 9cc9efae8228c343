/** Reports rely on these event names. */
export const TelemetryEventNames = {
  LOGIN_SUCCESSFUL: 'Login_Successful',
  VERIFF_OPENED: 'Veriff_Opened',
  VERIFF_DOCUMENT_VERIFICATION_SUBMITTED: 'Veriff_Document_Verification_Submitted',
  VERIFF_BIOMETRICS_VERIFICATION_SUBMITTED: 'Veriff_Biometrics_Verification_Submitted',
  VERIFF_DOCUMENT_VERIFICATION_COMPLETED: 'Veriff_Document_Verification_Completed',
  VERIFF_BIOMETRICS_VERIFICATION_COMPLETED: 'Veriff_Biometrics_Verification_Completed',
  VERIFF_VERIFICATION_CANCELLED: 'Veriff_Verification_Cancelled',
  VERIFF_VERIFICATION_ERROR: 'Veriff_Verification_Error',
  VERIFF_DOCUMENT_VERIFICATION_FAILED: 'Veriff_Document_Verification_Failed',
  VERIFF_BIOMETRICS_VERIFICATION_FAILED: 'Veriff_Biometrics_Verification_Failed',
  ONBOARDING_MFE_OPENED: 'Onboarding_MFE_Opened',
  LANDING_PAGE_OPENED: 'Landing_Page_Opened',
  LOGOUT: 'Logout',
} as const;
