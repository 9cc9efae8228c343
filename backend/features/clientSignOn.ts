import { type Account, accountById } from '../data/accounts.ts';
import { route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { signOnTokens } from '../signOnTokens.ts';
import { MINUTE } from '../tokens.ts';

const validated = seeded(() => new Map<number, number>());

/** An internal sign-in has no password. It works once, for somebody whose company token was just checked. */
export function wasJustValidated({ userId }: Account): boolean {
  const until = validated.now.get(userId) ?? 0;
  validated.now.delete(userId);
  return until > Date.now();
}

function validate(token: unknown): Account | undefined {
  const signOn = signOnTokens.read(token);
  if (signOn?.kind !== 'client') return undefined;
  signOnTokens.take(token);
  const account = accountById(signOn.userId);
  if (account) validated.now.set(account.userId, Date.now() + MINUTE);
  return account;
}

/** A company's own sign-on service: checks the tokens that its people bring along. */
export const clientSignOn = [
  route('POST', '/svc/client-sign-on/validate', ({ body }) => {
    const account = validate(body.data);
    return account
      ? {
          status: true,
          data: JSON.stringify({ userIdentifier: account.userName, dbPointer: account.dbPointer }),
        }
      : { status: false, data: JSON.stringify({ message: 'This token is not valid any more.' }) };
  }),

  route('POST', '/svc/client-sign-on/hrmsapi/api/CheckToken_R', ({ headers }) => {
    const account = validate(headers.authorization);
    return account && { UniqueId: account.userName };
  }),
];
