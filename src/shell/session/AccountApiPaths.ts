export const AccountApiPaths = {
  UPDATE_USER_SESSION: 'api/system/updateUserSession',
  RESET_PASSWORD_FOR_THE_FIRST_TIME: 'api/account/resetPasswordfortheFirstTime',
  RESET_PASSWORD: 'api/account/resetPassword',
  VALIDATE_WELCOME_EMAIL_LINK: 'api/account/validateWelcomeEmailLink',
  VALIDATE_PASSWORD_RESET_LINK: 'api/account/validatePasswordResetLink',
} as const;
