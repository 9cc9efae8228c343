export const loadingMaskTexts = {
  activities: 'Loading…',
  changeLanguage: 'Changing the language…',
  fetchingAV: 'Connecting audio and video…',
  offlineNotAvailable: 'This isn’t available offline. Please connect to the internet.',
  readThisCourseIn: 'Choose a language for this {term_module_1}',
  sendingOtp: 'Sending your code…',
};
