// Safari opens a sign-in page only during the press: the code that opens it has to be loaded by then.
import { signInWithGoogle, signInWithMicrosoft } from './accountPages';
import { googleClient } from './googleClient';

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
  /** Signs the Google account out and revokes the app's access. Does nothing without an account. */
  signOut(): Promise<void>;
}

const failWith = (code: string, message: string): never => {
  throw Object.assign(new Error(message), { code });
};

let clientId = '';

/** Phones use Google's own client (`googleClient`); browsers sign in on Google's page. */
export const googleAccounts: GoogleAccounts = googleClient ?? {
  isAvailable: true,
  configure: ({ webClientId }) => {
    clientId = webClientId;
  },
  signIn: async () => {
    const account = await signInWithGoogle(clientId);
    return account ?? failWith(GoogleSignInCode.CANCELLED, 'The page was closed');
  },
  // Nothing to sign out of: Google's page asks for the account each time.
  signOut: async () => undefined,
};

export interface MicrosoftSettings {
  clientId: string;
  /** The public login address followed by the tenant id. */
  authority: string;
  /** The app's address, to which Microsoft's page returns on phones. */
  redirectUri: string;
}

export interface MicrosoftSignIn {
  accessToken: string;
  idToken: string;
  /** What the identity token says about the account: "preferred_username", "email", "name" … */
  claims: Record<string, unknown>;
}

export { signInWithMicrosoft };
