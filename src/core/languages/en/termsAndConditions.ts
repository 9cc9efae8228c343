export const termsAndConditionsTexts = {
  accept: 'Accept',
  acceptAndContinue: 'I Accept & Continue',
  declineAndLogout: 'Decline & Logout',
  notSaved: 'Your consent couldn’t be saved. You’ll be asked again next time.',
  title: 'Terms and conditions',
};
