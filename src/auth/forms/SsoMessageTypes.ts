/** The `type` of what a sign-on page posts when it has finished. */
export const SsoMessageTypes = {
  KORVAL_AUTH_TOKEN: 'korval_authToken',
  KORVAL_REGISTER_CLOSE: 'korval_registerclose',
  KORVAL_EXIT: 'korval_exit',
  KORVAL_LOGIN: 'korval_login',
  KORVAL_OAUTHCODE: 'korval_oauthCode',
} as const;
