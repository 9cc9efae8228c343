import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailure } from '../../core/showFailure';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { logFailure } from '../../models/logFailure';
import { type MicrosoftSignIn, signInWithMicrosoft } from '../../platform/accounts';
import { buildSettings } from '../../platform/buildSettings';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { logSignInFailure } from '../logSignInFailure';
import { getAuthenticatedUrlForUser, getUserByEmail } from '../userDirectory';
import { handleSSO } from './loginLinks';
import type { LoginScreen } from './loginScreen';

const log = (logSender: string, record: unknown) =>
  void LogHelper.logInfo({ logSender, logText: JSON.stringify(record) });

/**
 * Whether the edition signs in with Microsoft accounts. Without a client id for them it uses its own sign-on
 * pages.
 */
export const isMsalEdition = () =>
  AppHelper.KregerSingaporeMsalConfiguration().clientId !== '' &&
  (AppHelper.isKregerSingapore() ||
    AppHelper.isKregerBrunei() ||
    AppHelper.isKregerBruneiUat() ||
    AppHelper.isKregerBruneiIntune() ||
    AppHelper.isKregerSingaporeIntune());

const getUserEmailId = ({ claims }: MicrosoftSignIn) =>
  String(claims.email ?? claims.preferred_username ?? '');

/** Signs in the user that a Google or Microsoft account belongs to. */
export async function onGoogleAuth(screen: LoginScreen, userName: string): Promise<void> {
  // Somebody has signed in by other means since. The next step would end their session.
  if (screen.isClosed) return;
  const answer = await getAuthenticatedUrlForUser(userName);
  if (!answer?.mobileUrl) throw new Error('There is no way in for this user');
  await handleSSO(screen, { url: answer.mobileUrl, keepsAuthUrl: true });
}

/** Signs in with a Microsoft account, in the editions that have one. */
export async function signInWithMsal(screen: LoginScreen): Promise<void> {
  if (!isMsalEdition()) return;
  const { clientId, tenentId, iosRedirectUri, androidRedirectUri } =
    AppHelper.KregerSingaporeMsalConfiguration();
  try {
    const account = await signInWithMicrosoft({
      clientId: String(clientId),
      authority: `${buildSettings.MICROSOFT_ACCOUNTS_URL}/${tenentId}`,
      redirectUri: PlatformHelper.isiOS() ? iosRedirectUri : androidRedirectUri,
    });
    // The person closed the Microsoft window, or has signed in by other means: no message is needed.
    if (!account || screen.isClosed) return;
    // Only the names of the claims: their values are personal.
    log('MSAL RESPONSE', { claims: Object.keys(account.claims) });
    const user = await getUserByEmail(getUserEmailId(account)).catch((failure) => {
      logSignInFailure(failure);
      return null;
    });
    log('GET USER BY EMAIL RESPONSE', { userName: user?.userName });
    const { login } = CurrentLanguage.Language;
    if (user?.userName) await onGoogleAuth(screen, user.userName);
    else AppAlert.show({ title: login.noUserDetailsTitle, message: login.noUserDetails });
  } catch (error) {
    logFailure('MSAL SIGNIN ERROR', error);
    showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
  }
}
