import { fromBase64, toBase64 } from './base64';
import { browser } from './browser';
import { randomBytes } from './random';

export const GoogleSignInCode = {
  CANCELLED: 'SIGN_IN_CANCELLED',
  IN_PROGRESS: 'IN_PROGRESS',
  PLAY_SERVICES_NOT_AVAILABLE: 'PLAY_SERVICES_NOT_AVAILABLE',
} as const;

export interface GoogleAccounts {
  readonly isAvailable: boolean;
  configure(settings: { webClientId: string }): void;
  /** Rejects with { code }, a `GoogleSignInCode`. */
  signIn(): Promise<{ email: string }>;
  /** Takes back the access that an account gave, and signs it out; nothing happens without one. */
  signOut(): Promise<void>;
}

/** Google's client is not part of this build: every sign-in says so. */
export const googleAccounts: GoogleAccounts = {
  isAvailable: false,
  configure: () => undefined,
  signIn: async () => {
    throw Object.assign(new Error('Google sign-in is not available'), {
      code: GoogleSignInCode.PLAY_SERVICES_NOT_AVAILABLE,
    });
  },
  signOut: async () => undefined,
};

export interface MicrosoftSettings {
  clientId: string;
  /** The public login address followed by the tenant id. */
  authority: string;
  redirectUri: string;
  scopes?: string[];
}

export interface MicrosoftSignIn {
  accessToken: string;
  idToken: string;
  /** What the identity token says about the account: "preferred_username", "email", "name" … */
  claims: Record<string, unknown>;
}

const base64Url = (bytes: Uint8Array) =>
  toBase64(bytes).replace(/\+/g, '-').replace(/\//g, '_').replace(/=+$/, '');

function readClaims(idToken: string): Record<string, unknown> {
  const body = (idToken.split('.')[1] ?? '').replace(/-/g, '+').replace(/_/g, '/');
  return JSON.parse(new TextDecoder().decode(fromBase64(body)));
}

/** Signs in on Microsoft's own page; null when the user closed it, rejects when it was refused. */
export async function signInWithMicrosoft(settings: MicrosoftSettings): Promise<MicrosoftSignIn | null> {
  const { clientId, redirectUri, scopes = ['openid', 'profile', 'email', 'User.Read'] } = settings;
  const endpoint = `${settings.authority.replace(/\/+$/, '')}/oauth2/v2.0`;
  const { sha256 } = await import('@noble/hashes/sha2.js');
  const verifier = base64Url(randomBytes(32));
  const state = base64Url(randomBytes(16));
  const question = new URLSearchParams({
    client_id: clientId,
    response_type: 'code',
    redirect_uri: redirectUri,
    scope: scopes.join(' '),
    state,
    code_challenge: base64Url(sha256(new TextEncoder().encode(verifier))),
    code_challenge_method: 'S256',
  });

  const address = await browser.signIn(`${endpoint}/authorize?${question}`, redirectUri);
  if (!address) return null;
  const answer = new URLSearchParams(address.slice(address.indexOf('?') + 1).split('#')[0]);
  const code = answer.get('code');
  // Without this, another page could slip in the answer to a sign-in of its own.
  if (answer.get('state') !== state) throw new Error('The answer belongs to another sign-in');
  if (!code) throw new Error(answer.get('error_description') ?? answer.get('error') ?? 'Sign-in was refused');

  const reply = await fetch(`${endpoint}/token`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: new URLSearchParams({
      client_id: clientId,
      grant_type: 'authorization_code',
      redirect_uri: redirectUri,
      code,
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
