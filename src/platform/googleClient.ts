import { Platform, TurboModuleRegistry } from 'react-native';
import type { GoogleAccounts, GoogleSignInCode } from './accounts';
import { buildSettings } from './buildSettings';

type Code = (typeof GoogleSignInCode)[keyof typeof GoogleSignInCode];

const isIPhone = Platform.OS === 'ios';
let clientId = isIPhone ? buildSettings.GOOGLE_CLIENT_ID_IOS : buildSettings.GOOGLE_CLIENT_ID_ANDROID;

// Checked before each import: without its native code in the app, the package throws when loaded.
const isAvailable = () =>
  clientId.endsWith('.apps.googleusercontent.com') && TurboModuleRegistry.get('RNGoogleSignin') !== null;
const load = () => import('@react-native-google-signin/google-signin');

async function start() {
  const { GoogleSignin } = await load();
  GoogleSignin.configure(isIPhone ? { iosClientId: clientId } : { webClientId: clientId });
  return GoogleSignin;
}

const failure = (code: Code) => Object.assign(new Error('Google sign-in has ended'), { code });

/** Turns the error codes of Google's client into those of `GoogleSignInCode`. */
async function named(error: unknown): Promise<unknown> {
  const { statusCodes } = await load();
  const { code } = (error ?? {}) as { code?: string };
  if (code === statusCodes.SIGN_IN_CANCELLED) return failure('SIGN_IN_CANCELLED');
  if (code === statusCodes.IN_PROGRESS) return failure('IN_PROGRESS');
  if (code === statusCodes.PLAY_SERVICES_NOT_AVAILABLE) return failure('PLAY_SERVICES_NOT_AVAILABLE');
  return error;
}

/** Google's own sign-in client, on phones. */
export const googleClient: GoogleAccounts | null = {
  get isAvailable() {
    return isAvailable();
  },
  configure: ({ webClientId }) => {
    clientId = webClientId;
  },
  signIn: async () => {
    if (!isAvailable()) throw failure('PLAY_SERVICES_NOT_AVAILABLE');
    const client = await start();
    try {
      await client.hasPlayServices({ showPlayServicesUpdateDialog: true });
      // On Android, the client would sign in with the last account again, without a question.
      if (!isIPhone) await client.signOut().catch(() => undefined);
      const { type, data } = await client.signIn();
      if (type === 'cancelled') throw failure('SIGN_IN_CANCELLED');
      return { email: data.user.email };
    } catch (error) {
      throw await named(error);
    }
  },
  signOut: async () => {
    if (!isAvailable()) return;
    const client = await start();
    if (!client.hasPreviousSignIn()) return;
    await client.revokeAccess();
    await client.signOut();
  },
};
