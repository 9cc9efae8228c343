/** The server's numbers for the steps that may stand between a password and a session. */
export const LoginFlowType = { NORMAL_LOGIN: 0, OTP: 1, RESET_PASSWORD: 2, PASSWORD_EXPIRED: 3 } as const;
