import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showAlert } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../core/showFailure';
import { links } from '../../platform/links';
import { network } from '../../platform/network';
import { afterInteractions } from '../../ui/interactions';
import { openOutside } from '../../ui/openOutside';
import { askOpenForms } from '../../ui/useLeaveConfirmation';
import { isLiveLink } from '../launch/findFirstScreen';
import { askToChangeAccount, isSingleSignOn, leadsToSignIn } from '../links/askToChangeAccount';
import { isForWebsite } from '../links/isOwnPage';
import { resolveWebLink } from '../links/resolveLink';
import { asMemberLink } from '../links/urlRouteTypes';
import { isWebLink } from '../links/webLinks';
import { navigationRef } from '../navigation/navigationRef';
import { isInLiveClass } from '../navigation/openActivities';
import { RouteNames } from '../RouteNames';
import type { ParamsOf } from '../routes';
import { logOutFromApp } from '../session/logOutFromApp';
import { UserSessionHelper } from '../session/UserSessionHelper';
import { appClose, logOut } from '../store/actions';

const PAUSE = 500;
const ANSWER_LIMIT = 10_000;

interface Home {
  dispatch: (action: { type: string }) => unknown;
  openLogin: (params: ParamsOf<'LOGIN_VIEW'>) => void;
  /** Somebody has pressed the link in a text of this app. All others come from the system. */
  isPressed?: boolean;
}

/** The link signs in the person it was made for, in place of the current user. `target` is where it leads. */
async function signInAnew(link: string, target: string, home: Home) {
  const { dispatch, openLogin } = home;
  if (!(await askToChangeAccount())) {
    // Otherwise a restart would ask again.
    links.forgetLaunchUrl();
    const ownLink = asMemberLink(target, AppHelper.getAppUser().dbPointer);
    if (ownLink) signInAgain(ownLink, home);
    return;
  }
  try {
    await logOutFromApp();
  } catch {
    showFailure(CurrentLanguage.Language.drawer.cannotLogoutText);
    return;
  }
  dispatch(logOut());
  openLogin({ ssoUrl: link, useLoginCredentials: false, isLinkPressed: true });
}

/** The login screen signs the same person in again, then follows the link. */
function openLoginAgain(ssoUrl: string, { openLogin }: Home) {
  // With `forceRelogin`, no refresh token is stored on the device. Without a form, nobody could come back.
  const isPassedOn = ApplicationSettingsHelper.forceRelogin && !AppHelper.allowLogin();
  openLogin({
    ssoUrl,
    useLoginCredentials: true,
    isAutoLogin: true,
    ...(isPassedOn && { refreshToken: AppHelper.getAppUser().refreshToken }),
  });
}

function signInAgain(link: string, home: Home) {
  if (ApplicationSettingsHelper.forceRelogin) home.dispatch(appClose());
  setTimeout(() => openLoginAgain(link, home), PAUSE);
}

function offerLater(tryAgain: () => void) {
  const { alert, cancelText, retryText } = CurrentLanguage.Language.common;
  showAlert({
    title: alert.networkInfo,
    message: alert.offlineMessage,
    buttons: [
      { text: cancelText, style: 'cancel' },
      { text: retryText, style: 'default', onPress: tryAgain },
    ],
  });
}

/** Whether a sign-in would work now: without a connection, the login screen would lock people out. */
async function canSignIn(isLinkAnswered: boolean): Promise<boolean> {
  if (!(await network.getState()).isConnected) return false;
  if (isLinkAnswered) return true;
  // A device can count as connected although no request gets through: ask the server.
  const isAnswered = UserSessionHelper.updateUserSession(false, true).then(
    () => true,
    (status) => status !== 0,
  );
  const isLate = new Promise<boolean>((resolve) => setTimeout(() => resolve(false), ANSWER_LIMIT));
  return Promise.race([isAnswered, isLate]);
}

/**
 * Whether the current user has to be logged out for a link. Within a host app, nobody can be logged out:
 * there, the login screen asks. Where single sign-on is off, a link that signs in only opens its target.
 */
async function needsLogout(target: string): Promise<boolean> {
  if (AppHelper.isInAppIntegration()) return false;
  return isSingleSignOn(target) ? AppHelper.allowSSO() : leadsToSignIn(target);
}

/** Calls `leave` unless somebody in a live class prefers to stay there. */
function askToLeaveClass(leave: () => void) {
  if (!isInLiveClass()) {
    leave();
    return;
  }
  const { common, liveClass, terms } = CurrentLanguage.Language;
  showAlert({
    title: fillTerms(terms.liveModule),
    message: liveClass.alert.leavingSessionMessage,
    buttons: [
      // Otherwise a restart would follow the link.
      { text: common.noText, onPress: () => links.forgetLaunchUrl() },
      { text: common.yesText, onPress: leave },
    ],
  });
}

/**
 * Opens a class over all other screens, and closes none. Whoever is in a class stays there, unless that class
 * was opened by an invitation, too.
 */
function openClass(invitation: string) {
  const { params } = navigationRef.getCurrentRoute() ?? {};
  if (isInLiveClass() && !(params && 'invitation' in params)) return;
  AppEvents.fire('liveClass:makeRoom');
  // The menu and dialogs close first.
  afterInteractions(() =>
    navigationRef.navigate(RouteNames.LIVE_MODULE_VIEW, { selectedModule: {}, invitation }),
  );
}

/** Follows a link that arrives while somebody is signed in. */
export async function followAppLink(url: string, home: Home): Promise<void> {
  if (isLiveLink(url)) {
    openClass(url);
    // Otherwise a restart would follow the invitation again.
    links.forgetLaunchUrl();
  }
  if (!isWebLink(url)) return;
  const target = await resolveWebLink(url).catch(() => undefined);
  // Only now is it known where a short link leads.
  if (home.isPressed && target && isForWebsite(target)) {
    void openOutside(url);
    return;
  }
  // Without a connection, the current user stays signed in and can try again.
  if (!(await canSignIn(Boolean(target) && target !== url))) {
    offerLater(() => void followAppLink(url, home));
    return;
  }
  if (target === null) return;
  // Waits for the answer if a half-filled form or a live class is open. If the user stays there, the link is
  // dropped.
  await new Promise<void>((goOn) => askOpenForms(() => askToLeaveClass(goOn)));
  if (target === undefined) openLoginAgain(url, home);
  else if (await needsLogout(target)) await signInAnew(url, target, home);
  else signInAgain(url, home);
}
