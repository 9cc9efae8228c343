import { sha256 } from '@noble/hashes/sha2.js';
import type { MicrosoftSettings, MicrosoftSignIn } from './accounts';
import { fromBase64, toBase64 } from './base64';
import { buildSettings } from './buildSettings';
import { randomBytes } from './random';
import { signInPage } from './signInPage';

// Signing in on the pages of Google and Microsoft, by OpenID Connect.

const CANCELLED = 'access_denied';

const base64Url = (bytes: Uint8Array) =>
  toBase64(bytes).replace(/\+/g, '-').replace(/\//g, '_').replace(/=+$/, '');

function readClaims(idToken: string): Record<string, unknown> {
  const body = (idToken.split('.')[1] ?? '').replace(/-/g, '+').replace(/_/g, '/');
  return JSON.parse(new TextDecoder().decode(fromBase64(body)));
}

/**
 * Opens a sign-in page and resolves with its answer, or with null if the user closed the page. Rejects if the
 * sign-in was refused.
 */
async function ask(page: string, question: Record<string, string>): Promise<URLSearchParams | null> {
  const state = base64Url(randomBytes(16));
  const address = await signInPage.open(
    `${page}?${new URLSearchParams({ ...question, state })}`,
    question.redirect_uri,
  );
  if (!address) return null;
  // The address holds the answer: after "?" from Microsoft, after "#" from Google.
  const answer = new URLSearchParams(address.slice(address.search(/[?#]/) + 1).split('#', 1)[0]);
  // Without this check, another page could slip in the answer to a sign-in of its own.
  if (answer.get('state') !== state) throw new Error('The answer belongs to another sign-in');
  const error = answer.get('error');
  if (error === CANCELLED) return null;
  if (error) throw new Error(answer.get('error_description') ?? error);
  return answer;
}

export async function signInWithGoogle(clientId: string): Promise<{ email: string } | null> {
  const nonce = base64Url(randomBytes(16));
  const answer = await ask(`${buildSettings.GOOGLE_ACCOUNTS_URL}/o/oauth2/v2/auth`, {
    client_id: clientId,
    response_type: 'id_token',
    redirect_uri: signInPage.returnUrl(''),
    scope: 'openid email',
    nonce,
    prompt: 'select_account',
  });
  if (!answer) return null;
  const claims = readClaims(answer.get('id_token') ?? '');
  if (claims.nonce !== nonce || claims.aud !== clientId) {
    throw new Error('The answer belongs to another sign-in');
  }
  return { email: String(claims.email ?? '') };
}

export async function signInWithMicrosoft(settings: MicrosoftSettings): Promise<MicrosoftSignIn | null> {
  const { clientId } = settings;
  const endpoint = `${settings.authority.replace(/\/+$/, '')}/oauth2/v2.0`;
  const redirectUri = signInPage.returnUrl(settings.redirectUri);
  const verifier = base64Url(randomBytes(32));
  const answer = await ask(`${endpoint}/authorize`, {
    client_id: clientId,
    response_type: 'code',
    redirect_uri: redirectUri,
    scope: 'openid profile email User.Read',
    code_challenge: base64Url(sha256(new TextEncoder().encode(verifier))),
    code_challenge_method: 'S256',
    prompt: 'select_account',
  });
  if (!answer) return null;
  const reply = await fetch(`${endpoint}/token`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: new URLSearchParams({
      client_id: clientId,
      grant_type: 'authorization_code',
      redirect_uri: redirectUri,
      code: answer.get('code') ?? '',
      code_verifier: verifier,
    }).toString(),
  });
  if (!reply.ok) throw new Error(`Sign-in was refused (${reply.status})`);
  const tokens = (await reply.json()) as { access_token: string; id_token: string };
  return {
    accessToken: tokens.access_token,
    idToken: tokens.id_token,
    claims: readClaims(tokens.id_token),
  };
}
