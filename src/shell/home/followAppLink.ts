import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../core/showFailure';
import { network } from '../../platform/network';
import { afterInteractions } from '../../ui/interactions';
import { askOpenForms } from '../../ui/useLeaveQuestion';
import { isLiveLink } from '../launch/findFirstScreen';
import { askToChangeAccount } from '../links/askToChangeAccount';
import { resolveWebLink } from '../links/resolveLink';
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
}

/** A link with a sign-in token signs its person in, in place of the one who is here. */
async function signInAnew(link: string, { dispatch, openLogin }: Home) {
  if (!(await askToChangeAccount())) return;
  try {
    await logOutFromApp();
  } catch {
    showFailure(CurrentLanguage.Language.drawer.cannotLogoutText);
    return;
  }
  dispatch(logOut());
  openLogin({ ssoUrl: link, useLoginCredentials: false, isLinkPressed: true });
}

/** Any other link goes through the login screen, which signs the same person in again and follows it. */
function signInAgain(link: string, { dispatch, openLogin }: Home) {
  if (ApplicationSettingsHelper.forceRelogin) dispatch(appClose());
  setTimeout(() => openLogin({ ssoUrl: link, useLoginCredentials: true, isAutoLogin: true }), PAUSE);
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

/** Whether the way through the login screen can lead back in. */
async function canSignIn(isLinkAnswered: boolean): Promise<boolean> {
  if (!(await network.getState()).isConnected) return false;
  if (isLinkAnswered) return true;
  // Devices also count themselves as connected where nothing gets through.
  const isAnswered = UserSessionHelper.updateUserSession(false, true).then(
    () => true,
    (status) => status !== 0,
  );
  const isLate = new Promise<boolean>((resolve) => setTimeout(() => resolve(false), ANSWER_LIMIT));
  return Promise.race([isAnswered, isLate]);
}

/** It opens over all that is open, and closes nothing. Who is in a class stays there, unless by another invitation. */
function openClass(invitation: string) {
  const { params } = navigationRef.getCurrentRoute() ?? {};
  if (isInLiveClass() && !(params && 'invitation' in params)) return;
  AppEvents.fire('liveClass:makeRoom');
  // The menu closes first: a browser's Back would lead out of the app.
  afterInteractions(() =>
    navigationRef.navigate(RouteNames.LIVE_MODULE_VIEW, { selectedModule: {}, invitation }),
  );
}

/** Acts on a link that arrives while somebody is signed in. */
export async function followAppLink(url: string, home: Home): Promise<void> {
  if (isLiveLink(url)) openClass(url);
  if (!isWebLink(url)) return;
  const target = await resolveWebLink(url).catch(() => undefined);
  // Who is here stays.
  if (!(await canSignIn(Boolean(target) && target !== url))) {
    offerLater(() => void followAppLink(url, home));
    return;
  }
  if (target === null) return;
  // Whoever rather stays in a form has dropped the link.
  await new Promise<void>((goOn) => askOpenForms(goOn));
  if (target === undefined) home.openLogin({ ssoUrl: url, useLoginCredentials: true });
  else if (AppHelper.getAuthToken(target)) await signInAnew(url, home);
  else signInAgain(url, home);
}
