export const passwordResetTexts = {
  passwordReset001: 'Your password couldn’t be reset. Please ask for a new link and try again.',
  signInFirst:
    'Your new password may already be saved. Please sign in with it first. If that doesn’t work, ask for a new link.',
};
