import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { type MicrosoftSignIn, signInWithMicrosoft } from '../../platform/accounts';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { getAuthenticatedUrlForUser, getUserByEmail } from '../userDirectory';
import { handleSSO } from './loginLinks';
import type { LoginScreen } from './loginScreen';

const MICROSOFT_LOGIN = 'https://login.microsoftonline.com/';

const log = (logSender: string, record: unknown) =>
  void LogHelper.logInfo({ logSender, logText: JSON.stringify(record) });

export const isMsalEdition = () =>
  AppHelper.isKregerSingapore() ||
  AppHelper.isKregerBrunei() ||
  AppHelper.isKregerBruneiUat() ||
  AppHelper.isKregerBruneiIntune() ||
  AppHelper.isKregerSingaporeIntune();

const getUserEmailId = ({ claims }: MicrosoftSignIn) =>
  String(claims.email ?? claims.preferred_username ?? '');

/** Signs in the platform's user of this name, whom a Google or Microsoft account has proved. */
export async function onGoogleAuth(screen: LoginScreen, userName: string): Promise<void> {
  const answer = await getAuthenticatedUrlForUser(userName);
  if (answer?.mobileUrl) await handleSSO(screen, { url: answer.mobileUrl });
}

/** Signs in with a Microsoft account, in the editions that have one. */
export async function signInWithMsal(screen: LoginScreen): Promise<void> {
  if (!isMsalEdition()) return;
  const { clientId, tenentId, iosRedirectUri, androidRedirectUri } =
    AppHelper.KregerSingaporeMsalConfiguration();
  try {
    const account = await signInWithMicrosoft({
      clientId: String(clientId),
      authority: MICROSOFT_LOGIN + String(tenentId),
      redirectUri: PlatformHelper.isiOS() ? iosRedirectUri : androidRedirectUri,
    });
    // Closed by the person: they know.
    if (!account) return;
    log('MSAL RESPONSE', { name: account.claims.name });
    const user = await getUserByEmail(getUserEmailId(account)).catch(() => null);
    log('GET USER BY EMAIL RESPONSE', { userName: user?.userName });
    if (user?.userName) await onGoogleAuth(screen, user.userName);
    else AppAlert.show({ title: 'GET USER DETAILS', message: 'There is no response' });
  } catch (error) {
    log('MSAL SIGNIN ERROR', { message: (error as Error)?.message });
  }
}
