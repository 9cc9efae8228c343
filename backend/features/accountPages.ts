import { createHash } from 'node:crypto';
import { type Account, accountById, findAccount } from '../data/accounts.ts';
import { badRequest, html, Refusal, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { MINUTE, tokenStore } from '../tokens.ts';
import { webPage } from '../web/webPage.ts';

const proven = seeded(() => new Map<number, number>());

/** Whether somebody has signed in on the account page within the last minute. */
export const isProven = ({ userId }: Account) => (proven.now.get(userId) ?? 0) > Date.now();

const codes = tokenStore<{ userId: number; question: Record<string, string> }>('account codes');

const encode = (record: object) => Buffer.from(JSON.stringify(record)).toString('base64url');

/** The identity token that an account service issues. Unsigned: the app gets it from the service itself. */
const identityToken = (
  { email, firstName, lastName }: Account,
  { client_id, nonce }: Record<string, string>,
) =>
  `${encode({ alg: 'none' })}.${encode({
    aud: client_id,
    nonce,
    email,
    preferred_username: email,
    name: `${firstName} ${lastName}`,
  })}.`;

/** Only web addresses and app schemes may be returned to: a "javascript:" address would run a script. */
function checkQuestion({ client_id, redirect_uri = '' }: Record<string, string>) {
  if (!client_id) throw badRequest('The client id is missing.');
  if (!/^(https?|msauth[\w.]*):\/\//.test(redirect_uri))
    throw badRequest('This return address is not allowed.');
}

const form = `<form>
  <label>Email or user name <input name="userName" autocomplete="username" autocapitalize="none" required></label>
  <label>Password <input name="password" type="password" autocomplete="current-password" required></label>
  <button>Continue</button>
  <button type="button" class="quiet">Cancel</button>
  <p role="alert"></p>
</form>`;

const script = `
const form = document.querySelector('form');
const answer = async (fields) => {
  const question = Object.fromEntries(new URLSearchParams(location.search));
  const reply = await fetch('/web/accounts/answer', { method: 'POST', body: JSON.stringify({ ...fields, question }) });
  const { address, message } = await reply.json();
  if (address) location.replace(address);
  else form.querySelector('[role=alert]').textContent = message;
};
form.onsubmit = (event) => {
  event.preventDefault();
  answer(Object.fromEntries(new FormData(form)));
};
form.querySelector('.quiet').onclick = () => answer({ isCancelled: true });
`;

const page = (service: string, headers?: Record<string, string>) => () =>
  html(
    webPage(`${service} account`, form, { intro: `Stands in for ${service}’s sign-in page.`, script }),
    headers,
  );

/** One page stands in for the sign-in pages of Google and Microsoft: every account here has both. */
export const accountPages = [
  route('GET', '/web/accounts/google/o/oauth2/v2/auth', page('Google')),
  route(
    'GET',
    '/web/accounts/microsoft/*',
    page('Microsoft', { 'Cross-Origin-Opener-Policy': 'same-origin' }),
  ),

  route('POST', '/web/accounts/answer', ({ body }) => {
    const { userName, password, isCancelled, question = {} } = body;
    checkQuestion(question);
    const { redirect_uri, response_type, state } = question;
    const leadBack = (mark: '?' | '#', fields: Record<string, string>) => ({
      address: `${redirect_uri}${mark}${new URLSearchParams({ ...fields, state })}`,
    });
    const mark = response_type === 'code' ? '?' : '#';
    if (isCancelled) return leadBack(mark, { error: 'access_denied' });
    const account = findAccount(String(userName ?? ''));
    if (!account || account.password === null || password !== account.password) {
      throw new Refusal(403, 'WRONG_CREDENTIALS', 'The user name or the password is not right.');
    }
    proven.now.set(account.userId, Date.now() + MINUTE);
    const { userId } = account;
    return response_type === 'code'
      ? leadBack(mark, { code: codes.issue({ userId, question }, MINUTE) })
      : leadBack(mark, { id_token: identityToken(account, question) });
  }),

  // Microsoft hands its tokens only to the app that asked for the code.
  route('POST', '/web/accounts/microsoft/*', ({ bytes }) => {
    const given = Object.fromEntries(new URLSearchParams(bytes.toString()));
    const asked = codes.take(given.code);
    const account = asked && accountById(asked.userId);
    const challenge = createHash('sha256')
      .update(given.code_verifier ?? '')
      .digest('base64url');
    const isSame =
      asked?.question.client_id === given.client_id &&
      asked.question.redirect_uri === given.redirect_uri &&
      asked.question.code_challenge === challenge;
    if (!account || !isSame) throw badRequest('This code is not valid.');
    return { access_token: 'local', id_token: identityToken(account, asked.question) };
  }),
];
