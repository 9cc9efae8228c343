import { type Account, accountById, findAccount } from '../data/accounts.ts';
import { organisationOf } from '../data/organisations.ts';
import { badRequest, type Call, html, notFound, Refusal, route } from '../router.ts';
import { settings } from '../settings.ts';
import { answerSignIn, refusedSignIn } from '../signInAnswer.ts';
import { type SignOn, signOnTokens } from '../signOnTokens.ts';
import { MINUTE } from '../tokens.ts';
import { webPage } from '../web/webPage.ts';
import { isProven } from './accountPages.ts';

const LIFETIME = 5 * MINUTE;

const form = `<form>
  <label>User name <input name="userName" autocomplete="username" autocapitalize="none" required></label>
  <label>Password <input name="password" type="password" autocomplete="current-password" required></label>
  <button>Sign in</button>
  <button type="button" class="quiet">Cancel</button>
  <p role="alert"></p>
</form>`;

const script = `
const form = document.querySelector('form');
form.onsubmit = async (event) => {
  event.preventDefault();
  const { userName, password } = Object.fromEntries(new FormData(form));
  const kind = new URLSearchParams(location.search).get('kind') ?? 'platform';
  const dbPointer = location.pathname.split('/').at(-1);
  const reply = await fetch('/web/sign-on/token', { method: 'POST', body: JSON.stringify({ userName, password, kind, dbPointer }) });
  const { token, message } = await reply.json();
  if (!token) {
    form.querySelector('[role=alert]').textContent = message;
    return;
  }
  if (kind === 'oauth') tellApp({ type: 'korval_oauthCode', token });
  else if (kind === 'client') location.href = 'korval://auth/' + token;
  else tellApp({ type: 'korval_authToken', authToken: token });
};
form.querySelector('.quiet').onclick = () => tellApp({ type: 'korval_registerclose' });
`;

/** The platform's sign-on page, and the exchange of its tokens and codes. */
export const signOnPages = [
  route('GET', '/web/sign-on/:organisation', ({ params }) => {
    const organisation = organisationOf(params.organisation);
    if (!organisation) throw notFound('This organisation');
    return html(
      webPage(organisation.name, form, {
        intro: 'Sign in with your company account.',
        accent: organisation.colour,
        script,
      }),
      // Companies’ sign-in pages refuse frames, too.
      { 'X-Frame-Options': 'DENY' },
    );
  }),

  route('POST', '/web/sign-on/token', ({ body }) => {
    const account = findAccount(String(body.userName ?? ''), String(body.dbPointer ?? ''));
    if (!account || account.password === null || body.password !== account.password) {
      throw new Refusal(403, 'WRONG_CREDENTIALS', 'The user name or the password is not right.');
    }
    const kinds: Array<SignOn['kind']> = ['platform', 'oauth', 'client'];
    const kind = kinds.find((one) => one === body.kind) ?? 'platform';
    return { token: signOnTokens.issue({ userId: account.userId, kind }, LIFETIME) };
  }),

  route('POST', '/main/api/account/fetchAuthTypeInfoFromUserRef', ({ body }) => {
    const token = String(body.stringParameter ?? '').split('?')[0];
    const signOn = signOnTokens.read(token)?.kind === 'platform' ? signOnTokens.take(token) : undefined;
    const account = signOn && accountById(signOn.userId);
    if (!account) throw badRequest('This sign-in link has expired. Please ask for a new one.');
    return { authResponse: answerSignIn(account) };
  }),

  route('POST', '/main/api/account/performOAuth', ({ body }) => {
    const signOn =
      signOnTokens.read(body.authCode)?.kind === 'oauth' ? signOnTokens.take(body.authCode) : undefined;
    const account = signOn && accountById(signOn.userId);
    return account ? answerSignIn(account) : refusedSignIn();
  }),
];

/**
 * Callers with the API token may sign in anybody. Where none is set, this works only for people who have just
 * signed in on the account page.
 */
function accountFor({ headers, body }: Call): Account {
  const account = findAccount(String(body.stringParameter ?? ''));
  const { PELISAND_API_TOKEN } = settings;
  const isAllowed = PELISAND_API_TOKEN
    ? headers['pelisand-api-token'] === PELISAND_API_TOKEN
    : account && isProven(account);
  if (!isAllowed) throw new Refusal(403, 'API_TOKEN', 'This service needs its API token.');
  if (!account) throw notFound('This user');
  return account;
}

/** The older platform's user directory, asked after a Google or Microsoft sign-in. */
export const directory = [
  route('POST', '/main/api/pelisand/getUserByEmail', (call) => ({ userName: accountFor(call).userName })),

  route('POST', '/main/api/pelisand/getAuthenticatedUrlForUser', (call) => {
    const { userId } = accountFor(call);
    const token = signOnTokens.issue({ userId, kind: 'platform' }, LIFETIME);
    return { mobileUrl: `korval://auth/${token}` };
  }),
];
