export const termsAndConditionsTexts = {
  accept: 'Accept',
  acceptAndContinue: 'I Accept & Continue',
  declineAndLogout: 'Decline & Logout',
  title: 'Terms and conditions',
};
