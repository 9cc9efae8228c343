import { decrypt } from '../cipher.ts';
import { type Account, accountById, findAccount } from '../data/accounts.ts';
import { badRequest, type Call, Refusal, route } from '../router.ts';
import { renewSession } from '../sessions.ts';
import {
  answerSignIn,
  newPasswordInput,
  pendingSignIns,
  refusedSignIn,
  sessionAnswer,
} from '../signInAnswer.ts';
import { wasJustValidated } from './clientSignOn.ts';
import { sendMessage } from './mailbox.ts';

const Manager = { NORMAL: 1, ENCRYPTED: 5, INTERNAL: 10_000 };

function provesIdentity(account: Account, password: string, manager: number): boolean {
  switch (manager) {
    case Manager.NORMAL:
      return account.password !== null && password === account.password;
    case Manager.ENCRYPTED:
      return account.password !== null && decrypt(password) === account.password;
    case Manager.INTERNAL:
      return password === '' && wasJustValidated(account);
    default:
      throw badRequest('This way of signing in is not known.');
  }
}

function signIn({ body }: Call) {
  const { UserName, Password, clientIdentifier, authManager } = body;
  if (typeof UserName !== 'string' || typeof Password !== 'string') {
    throw badRequest('A user name and a password are needed.');
  }
  const account = findAccount(UserName, String(clientIdentifier ?? ''));
  if (!account || !provesIdentity(account, Password, Number(authManager ?? 1))) return refusedSignIn();
  return answerSignIn(account);
}

/** The sign-in that a request continues; its intermediate token names it. */
function pendingOf({ headers }: Call) {
  const token = headers.intermediateaccesstoken;
  const pending = pendingSignIns.read(token);
  const account = pending && accountById(pending.userId);
  if (!account) throw new Refusal(401, 'SIGN_IN_EXPIRED', 'This sign-in took too long. Please start again.');
  return { token, pending, account };
}

const MOST_CODES = 8;
const MOST_WRONG_CODES = 10;
// The app knows these refusals by number.
const OtpRefusal = { MOBILE_NUMBER_NOT_CONFIGURED: 1, ACCOUNT_DISABLED: 2, OTP_LIMIT_EXCEED: 3 };

function sendCode(call: Call) {
  const { pending, account } = pendingOf(call);
  const { mobileNumber, email, oneTimeCode } = account;
  if (!mobileNumber) return { type: 'error', errorStatusCode: OtpRefusal.MOBILE_NUMBER_NOT_CONFIGURED };
  pending.sentCodes += 1;
  if (pending.sentCodes > MOST_CODES) return { type: 'error', errorStatusCode: OtpRefusal.OTP_LIMIT_EXCEED };
  sendMessage(account, `Your sign-in code is ${oneTimeCode}.`);
  return {
    type: 'success',
    maskedEmailAddress: email.replace(/^(.).*(?=@)/, '$1•••'),
    maskedMobileNumber: mobileNumber.replace(/.(?=.{3})/g, '•'),
  };
}

/** Signing in with a password, a refresh token or a one-time code. */
export const signInRoutes = [
  route('POST', '/main/api/account/securesignin', signIn),
  route('POST', '/main/api/account/signin', signIn),

  route('POST', '/main/api/account/refreshToken', ({ body }) => {
    const renewed = renewSession(body.stringParameter);
    if (!renewed) throw new Refusal(401, 'SESSION_ENDED', 'Your session has ended. Please sign in again.');
    const { account, ...tokens } = renewed;
    return { authResponse: sessionAnswer(account, tokens) };
  }),

  route('GET', '/main/api/account/sendOTP', sendCode),
  route('GET', '/main/api/account/resendOTP', sendCode),

  route('GET', '/main/api/account/validateOTP/:code', (call) => {
    const { pending, account } = pendingOf(call);
    const isRight = pending.wrongCodes < MOST_WRONG_CODES && call.params.code === account.oneTimeCode;
    if (!isRight) {
      pending.wrongCodes += 1;
      return { error: true };
    }
    if (pending.isRecovery) return { error: false, hasSession: false, ...newPasswordInput(account) };
    if (account.needsFirstPassword)
      return { error: false, hasSession: false, ...newPasswordInput(account, pending) };
    pending.isCleared = true;
    return { error: false, hasSession: true };
  }),

  route('GET', '/main/api/account/finalizeAuthentication', (call) => {
    const { token, pending, account } = pendingOf(call);
    if (!pending.isCleared)
      throw new Refusal(403, 'STEP_PENDING', 'A step of this sign-in is still to be done.');
    pendingSignIns.take(token);
    return sessionAnswer(account);
  }),
];
