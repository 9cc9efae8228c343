export const passwordResetTexts = {
  passwordReset001: 'Your password couldn’t be reset. Please ask for a new link and try again.',
};
