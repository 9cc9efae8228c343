import { type Account, accountById } from './data/accounts.ts';
import { type Call, type Method, type ParamNames, Refusal, type Route, route } from './router.ts';
import { MINUTE, tokenStore } from './tokens.ts';

interface Session {
  id: string;
  userId: number;
}

const accessTokens = tokenStore<Session>('access');
const refreshTokens = tokenStore<Session>('refresh');

const ACCESS = 12 * 60 * MINUTE;
const REFRESH = 30 * 24 * 60 * MINUTE;

export function startSession(account: Account): { accessToken: string; refreshToken: string } {
  account.lastSignIn = new Date().toISOString();
  const session = { id: crypto.randomUUID(), userId: account.userId };
  return {
    accessToken: accessTokens.issue(session, ACCESS),
    refreshToken: refreshTokens.issue(session, REFRESH),
  };
}

/** A new access token for a session that is still open; its refresh token stays the same. */
export function renewSession(refreshToken: unknown) {
  const session = refreshTokens.read(refreshToken);
  const account = session && accountById(session.userId);
  if (!account) return null;
  return { account, accessToken: accessTokens.issue(session, ACCESS), refreshToken: String(refreshToken) };
}

const sessionOf = ({ headers }: Call) =>
  accessTokens.read(headers['access-token'] ?? headers.accesstoken ?? headers.usertoken);

export function endSession(call: Call): void {
  const ended = sessionOf(call);
  accessTokens.revoke(({ id }) => id === ended?.id);
  refreshTokens.revoke(({ id }) => id === ended?.id);
}

export function endSessionsOf({ userId }: Account): void {
  accessTokens.revoke((session) => session.userId === userId);
  refreshTokens.revoke((session) => session.userId === userId);
}

export function signedInAccount(call: Call): Account | undefined {
  const session = sessionOf(call);
  return session && accountById(session.userId);
}

/** A route for signed-in people only; the handler also gets who is asking. */
export function memberRoute<Path extends string>(
  method: Method,
  path: Path,
  handle: (call: Call<ParamNames<Path>>, me: Account) => unknown,
): Route {
  return route(method, path, (call) => {
    const me = signedInAccount(call);
    if (!me) throw new Refusal(401, 'SESSION_ENDED', 'Your session has ended. Please sign in again.');
    return handle(call, me);
  });
}
