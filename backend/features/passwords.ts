import { decrypt } from '../cipher.ts';
import { type Account, accountById, findAccount } from '../data/accounts.ts';
import { passwordPolicy } from '../data/applicationSettings.ts';
import { organisationOf } from '../data/organisations.ts';
import { notAllowed, Refusal, route } from '../router.ts';
import { endSessionsOf, memberRoute } from '../sessions.ts';
import { codeStep, passwordLinks } from '../signInAnswer.ts';
import { MINUTE } from '../tokens.ts';
import { sendMessage } from './mailbox.ts';

const EXPIRED = 'This link has expired. Please ask for a new one.';
const linkExpired = () => new Refusal(400, 'KOR_PasswordReset_001', EXPIRED);

function setPassword(account: Account, password: unknown, refusedWith = 400): void {
  if (password === account.password) {
    const message = 'Please choose a password that you have not used before.';
    throw new Refusal(refusedWith, '', message);
  }
  if (typeof password !== 'string' || !new RegExp(passwordPolicy.regex).test(password)) {
    const message = 'Please choose a stronger password: at least 8 characters, with letters and digits.';
    throw new Refusal(refusedWith, '', message);
  }
  account.password = password;
  account.needsFirstPassword = false;
  passwordLinks.revoke(({ userId }) => userId === account.userId);
  endSessionsOf(account);
}

function readLink(reference: unknown, isWelcome: boolean) {
  const link = passwordLinks.read(reference);
  const account = link?.isWelcome === isWelcome ? accountById(link.userId) : undefined;
  return account && { account, pending: link?.pending };
}

/** Recovering an account, and the rules for a new password. */
export const passwords = [
  // An unknown name gets the same reply, so that nobody can find out who has an account.
  route('POST', '/main/api/account/secureRecoverPassword', ({ body }) => {
    const account = findAccount(
      String(body.userName || body.email || ''),
      String(body.clientIdentifier ?? ''),
    );
    if (!account?.password) return {};
    if (account.oneTimeCode) return codeStep(account, true);
    const reference = passwordLinks.issue({ userId: account.userId, isWelcome: false }, 60 * MINUTE);
    const host = organisationOf(account.dbPointer)?.host;
    sendMessage(account, 'Choose a new password:', `https://${host}/#!/passwordreset/${reference}`);
    return {};
  }),

  route('POST', '/main/api/account/validatePasswordResetLink', ({ body }) => ({
    errorResponse: readLink(body.stringParameter, false) ? null : EXPIRED,
  })),

  route('POST', '/main/api/account/resetPassword', ({ body }) => {
    const link = readLink(body.userInfo, false);
    if (!link) throw linkExpired();
    setPassword(link.account, body.password);
    if (link.pending) link.pending.isCleared = true;
    return true;
  }),

  route('POST', '/main/api/account/validateWelcomeEmailLink', ({ body }) => ({
    isValid: Boolean(readLink(body.authRef, true)),
  })),

  route('POST', '/main/api/account/resetPasswordfortheFirstTime', ({ body }) => {
    const link = readLink(body.authRef, true);
    if (!link) throw linkExpired();
    setPassword(link.account, body.newPassword);
    return { authResult: true, authenticatedUser: { userName: link.account.userName } };
  }),

  memberRoute('POST', '/main/api/user/updatePassword', ({ body }, me) => {
    if (Number(body.UserId) !== me.userId) throw notAllowed();
    const read = (value: unknown) => (Number(body.authType) === 5 ? decrypt(String(value)) : value);
    if (read(body.oldPassword) !== me.password) return false;
    setPassword(me, read(body.password), 417);
    return true;
  }),
];
