export const termsAndConditionsTexts = {
  accept: 'Accept',
  title: 'Terms and conditions',
};
