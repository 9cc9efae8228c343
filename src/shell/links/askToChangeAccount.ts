import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { showAlert } from '../../core/notices';
import { GUEST_STATUS } from '../../core/session/constants';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { getUrlRouteType, isPasswordResetLink } from './urlRouteTypes';
import { isSignOnLink } from './webLinks';

const ask = (title: string, message: string): Promise<boolean> =>
  new Promise((resolve) => {
    const { common } = CurrentLanguage.Language;
    showAlert({
      title,
      message,
      buttons: [
        { text: common.noText, style: 'cancel', onPress: () => resolve(false) },
        { text: common.yesText, onPress: () => resolve(true) },
      ],
    });
  });

/** Anybody can send a link that signs in with their own account, so the signed-in person is asked first. */
export function askToChangeAccount(): Promise<boolean> {
  const { changeAccountTitle, changeAccount } = CurrentLanguage.Language.loginView.alert;
  return ask(changeAccountTitle, changeAccount);
}

async function isGuestSignedIn(): Promise<boolean> {
  const answer = parseJson(await StorageHelper.getItemOrNull(StorageHelper.keys.keyAuthResponse));
  return Number(answer?.authenticatedUser?.userStatus) === GUEST_STATUS;
}

/** Whether a link signs in by itself: with its token, or on the sign-on page that it opens. */
export const isSingleSignOn = (url: string) => isSignOnLink(url) || AppHelper.getAuthToken(url) !== '';

/**
 * Whether a link without a token ends in a sign-in, too: with what its page or its form sends. Guests of live
 * classes have no account to lose, and come back with such a link each time.
 */
export async function leadsToSignIn(url: string): Promise<boolean> {
  if (isSignOnLink(url)) return true;
  if (AppHelper.getAuthToken(url)) return false;
  const { isResetPassword, isGuestUrl } = getUrlRouteType(url);
  if (isResetPassword) return !isPasswordResetLink(url);
  return isGuestUrl && !(await isGuestSignedIn());
}

/** A sign-in link was used before: somebody pressed it again, or the system delivered it twice. */
export function askToSignInAgain(): Promise<boolean> {
  const { linkUsedTitle, linkUsed } = CurrentLanguage.Language.loginView.alert;
  return ask(linkUsedTitle, linkUsed);
}
