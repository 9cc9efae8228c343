import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { changeCurrentLanguage } from '../../core/languages/languageFiles';
import { toggleScreenshot } from '../../core/permissions/toggleScreenshot';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { links } from '../../platform/links';
import { network } from '../../platform/network';
import { push } from '../../platform/push';
import { updates } from '../../platform/updates';
import { isLiveLink } from '../../shell/launch/findFirstScreen';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { deleteFCMInstance } from '../../shell/session/deleteFCMInstance';
import { appClose } from '../../shell/store/actions';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { dialogs } from '../../ui/dialogs/dialogs';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { frontScreen } from '../../ui/frontScreen';
import { loadedData } from '../../ui/lists/loadedData';
import { beginSignIn, isNewestSignIn } from '../beginSignIn';
import { inTurn } from '../inTurn';
import { getRefreshToken } from '../refreshToken';
import { readSessionOwner } from '../sessionOwner';
import { SERVICE_AWAY } from '../types';
import { checkForLatestStoreVersionUpdate, fetchAppData, isReviewVersion } from './appData';
import { getUserRefAndLogin } from './hostAppNotice';
import { followWithoutSSO, handleSSO, rememberLink, showResetPassword, signInWithLink } from './loginLinks';
import type { LoginScreen } from './loginScreen';
import { getLogoConfig } from './organizationFlow';
import { doNormalAuthentication, hostTokenOf } from './screenSignIn';
import { tokenOfLink } from './tokenOfLink';

const { keys } = StorageHelper;
/** How long the screen waits for its texts, in milliseconds. It is in English until they arrive. */
const LANGUAGE_WAIT = 1500;

/** The hosting app's token once a server has answered it: after a logout, it must sign nobody in again. */
let usedLaunchToken = '';

async function restoreLanguage(screen: LoginScreen) {
  if (!AppHelper.canSupportVariableLanguages && !AppHelper.isHeilaind()) return;
  const [stored, isPicked] = await Promise.all([
    StorageHelper.getItemOrNull<string>(keys.keyLanguage),
    StorageHelper.getItemOrNull(keys.keyLangSwitchedInLogin),
  ]);
  if (isPicked) CurrentLanguage.setLangSwitchedInLogin = true;
  const offered = AppHelper.AppLanguages.map(({ key }) => key);
  const changing = changeCurrentLanguage(stored && offered.includes(stored) ? stored : offered[0]);
  const redraw = (hasTexts: boolean) =>
    screen.set({ currentLanguage: CurrentLanguage.languageKey, hasTexts });
  const arriving = changing.then(() => redraw(true));
  await Promise.race([arriving, new Promise((resolve) => setTimeout(resolve, LANGUAGE_WAIT))]);
  if (!screen.fields.get().hasTexts) redraw(false);
}

/**
 * Clears what the last session left: its data must not reach the next person, and a sign-in that never ended
 * would block the form.
 */
function leaveLastSession(screen: LoginScreen) {
  const { login, dispatch, updateState, isAuthenticated } = screen;
  // The app may be opened again with the token that is signing somebody in. Servers accept it only once: this screen
  // needs the session that it brings.
  if (!isNewestSignIn([hostTokenOf(screen), tokenOfLink(screen.params.ssoUrl ?? '')])) beginSignIn();
  AppHelper.prepareSignIn();
  if (isAuthenticated) dispatch(appClose());
  if (login.loginViewState === LoginViewStates.SIGNING_IN) {
    updateState({ loginViewState: LoginViewStates.NORMAL });
  }
  void loadedData.forget();
}

function logOutHandler({ params, updateState }: LoginScreen) {
  if (!params.isLogOutFromApp) return;
  // People enter such editions from the client's own app, so there is no login form.
  if (AppHelper.getThirdPartySSOUrl()) updateState({ isAutoLogin: true });
}

/** Hides the form from whoever is about to be signed in again, unless the password is wanted each time. */
async function hideForm({ params, updateState }: LoginScreen) {
  const { isAutoLogin, refreshToken, loginViewState } = params;
  const isWanted = isAutoLogin && (refreshToken || !ApplicationSettingsHelper.forceRelogin);
  // Without a form of its own, the edition uses any stored sign-in.
  const usesStored = !AppHelper.allowLogin() && !loginViewState;
  if (isWanted || (usesStored && (await getRefreshToken()))) updateState({ isAutoLogin: true });
}

/** Shows the form at once if no link, token or stored sign-in could make it unnecessary. */
async function showFormEarly({ params, launchToken, updateState }: LoginScreen) {
  const isEntered = params.ssoUrl || params.refreshToken || params.loginViewState || launchToken;
  if (isEntered || !AppHelper.allowLogin() || (await getRefreshToken())) return;
  updateState({ isAutoLogin: false });
}

async function lookUpVersions(screen: LoginScreen) {
  const appData = await fetchAppData();
  const isReviewed = isReviewVersion(appData);
  screen.set({ isReviewVersion: isReviewed, isReviewVersionDataFetched: true });
  if (isReviewed) screen.updateState({ isAutoLogin: false });
  else checkForLatestStoreVersionUpdate(appData);
}

/**
 * Read before any form is shown: if the organisation's page replaced a form later, typed texts would be lost.
 */
async function readOrganization(screen: LoginScreen): Promise<string | null> {
  const address = await StorageHelper.getItemOrNull<string>(keys.keyOrganizationUrl);
  screen.set(address ? { hasOrganization: true } : { showLoader: false });
  return address;
}

export async function checkForCodePushUpdate(screen: LoginScreen) {
  const release = await updates.check(AppHelper.getCodePushDeploymentKey()).catch(() => null);
  if (release && !screen.fields.get().release) screen.set({ release });
}

/** States in which a sign-in is under way: the push token may be that person's. */
const BUSY: number[] = [
  LoginViewStates.SIGNING_IN,
  LoginViewStates.COOKIE_CONSENT,
  LoginViewStates.RESET_PASSWORD,
];

/**
 * Stops the notifications of somebody who has logged out, and removes those that are shown. If the session
 * has only run out, the notifications continue: its sign-in answer is still stored. Resolves to false if this
 * has to be tried again.
 */
async function stopNotifications(): Promise<boolean> {
  // Read the stored answer last: decrypting it takes a long time.
  if (!(await readSessionOwner()).userName || (await getRefreshToken())) return true;
  if ((await StorageHelper.getItemOrNull(keys.keyAuthResponse)) !== null) return true;
  if (!(await deleteFCMInstance())) return false;
  await push.cancelAll();
  return true;
}

/** States in which an organisation's page may replace the form, if nothing is typed there. */
const FREE: number[] = [LoginViewStates.NORMAL, LoginViewStates.LOGIN_ERROR];

/**
 * Asks again for the organisation's page, which could not load without a network. For people with single sign-on it
 * is the only way in.
 */
async function fetchMissingOrganization(screen: LoginScreen) {
  // Whoever has left the page has also deleted the address.
  const address = await StorageHelper.getItemOrNull<string>(keys.keyOrganizationUrl);
  const { hasOrganization, showLoader, clientViewData, ...fields } = screen.fields.get();
  const isThereOrComing = showLoader || clientViewData !== null;
  if (!address || !hasOrganization || isThereOrComing || screen.isClosed) return;
  if (fields.username || fields.password || fields.isIdentifying) return;
  if (!FREE.includes(screen.login.loginViewState)) return;
  screen.set({ showLoader: true });
  await getLogoConfig(screen, address);
}

function watchNetwork(screen: LoginScreen) {
  let wasConnected: boolean | null = null;
  // A push token is deleted only with a network, so the phone may have kept it at the logout.
  let hasToStop = !deviceInfo.isBrowser;
  return network.subscribe(({ isConnected }) => {
    AppHelper.setOnlineStatus(isConnected);
    // Not at each change: the next sign-in waits while this is tried.
    if (hasToStop && isConnected && !wasConnected && !BUSY.includes(screen.login.loginViewState)) {
      inTurn(stopNotifications).then(
        (isDone) => {
          hasToStop = !isDone;
        },
        () => undefined,
      );
    }
    if (wasConnected === false && isConnected) void fetchMissingOrganization(screen);
    if (wasConnected && !isConnected) {
      const { networkInfo, offlineMessage } = CurrentLanguage.Language.common.alert;
      AppAlert.show({ title: networkInfo, message: offlineMessage });
    }
    wasConnected = isConnected;
  });
}

/** Acts on a link that arrives while the screen is open. */
export async function handleOpenURL(screen: LoginScreen, url: string) {
  Snackbar.dismiss();
  // An alert about a failed sign-in must not stay over the screen that the link opens.
  dialogs.stayWith(frontScreen.get());
  await StorageHelper.setItem(keys.keyPasswordResetSuccess, false);
  if (isLaunchTokenNew(screen)) {
    screen.params = { ...screen.params, ssoUrl: url };
    await getLoginDetails(screen);
  } else if (!(await handleSSO(screen, { url }))) await doNormalAuthentication(screen);
}

/**
 * Opens a live class for a visitor. During a sign-in this is left out, as the home would soon replace the
 * class.
 */
function openClass(screen: LoginScreen, ssoUrl: string) {
  const { loginViewState, failureCode } = screen.login;
  if (loginViewState === LoginViewStates.SIGNING_IN) return;
  // Close it now: the login screen stays until the class has slid in, and a sign-in that begins in the
  // meantime would close the class.
  screen.close();
  // After the class, whoever is still signed in gets home.
  if (failureCode === SERVICE_AWAY) screen.updateState({ isAutoLogin: true });
  Snackbar.dismiss();
  AppEvents.fire('screen:makeRoom');
  replaceCurrentScreenWithScreen(screen.navigation, RouteNames.GUEST_USER_LIVE_MODULE_VIEW, { ssoUrl });
}

const isLaunchTokenNew = ({ launchToken }: LoginScreen) =>
  AppHelper.allowSSO() && launchToken !== '' && launchToken !== usedLaunchToken;

/** The hosting app's token says who signs in, and a link beside it only what opens then. */
async function followLaunchToken(screen: LoginScreen): Promise<boolean> {
  const { launchToken, params } = screen;
  const link = params.ssoUrl || launchToken;
  if (link.includes('://')) await rememberLink(screen, link);
  const isFollowed = launchToken.includes('://')
    ? await handleSSO(screen, { url: launchToken, keepsAuthUrl: true })
    : await signInWithLink(screen, launchToken).then(() => true);
  const isAnswered = screen.login.failureCode !== SERVICE_AWAY;
  usedLaunchToken = isAnswered ? launchToken : '';
  if (!isAnswered) screen.tryAgain = () => getLoginDetails(screen);
  return isFollowed;
}

/**
 * Follows the link or token that the screen was opened with. Returns false if the screen should continue as
 * without one.
 */
async function doSSOAuthentication(screen: LoginScreen): Promise<boolean> {
  const { launchToken, params } = screen;
  const { ssoUrl } = params;
  if (!AppHelper.allowSSO()) return ssoUrl ? followWithoutSSO(screen, ssoUrl) : false;
  // Each new window brings the hosting app's token as `ssoUrl`, too, even when it isn't a link.
  if (isLaunchTokenNew(screen) || (ssoUrl && ssoUrl === launchToken)) return followLaunchToken(screen);
  if (ssoUrl) return handleSSO(screen, { url: ssoUrl });
  await getUserRefAndLogin(screen);
  return false;
}

/** Signs in with what is there: a link, a token, or whoever is still signed in on this device. */
export async function getLoginDetails(screen: LoginScreen): Promise<void> {
  if (!(await doSSOAuthentication(screen))) await doNormalAuthentication(screen);
}

/**
 * Opens the state that an earlier step, such as a one-time code, has sent the person back to. Done at once:
 * later, it would undo what they have pressed since.
 */
function openGivenState(screen: LoginScreen) {
  const { loginViewState } = screen.params;
  if (loginViewState === LoginViewStates.RESET_PASSWORD) showResetPassword(screen);
  else if (loginViewState) screen.updateState({ loginViewState, isAutoLogin: false });
}

/** Everything that comes before somebody can sign in; ends when the screen closes. */
export async function startLogin(screen: LoginScreen): Promise<void> {
  leaveLastSession(screen);
  void hideForm(screen);
  openGivenState(screen);
  const organization = await readOrganization(screen);
  void showFormEarly(screen);
  void toggleScreenshot(AppHelper.isScreenshotEnabled());
  logOutHandler(screen);
  await Promise.all([restoreLanguage(screen), lookUpVersions(screen)]);
  if (screen.isClosed) return;

  AppHelper.fetchBundleVersion().then(
    (appVersion) => screen.set({ appVersion }),
    () => undefined,
  );
  if (organization) void getLogoConfig(screen, organization);
  void checkForCodePushUpdate(screen);
  if (!screen.params.loginViewState) await getLoginDetails(screen);
}

/**
 * Listens to the network, to updates and to links while the screen is open. Links that sign in are no longer
 * followed once a sign-in has found its servers, until it has failed.
 */
export function listen(screen: LoginScreen): () => void {
  const endNetwork = watchNetwork(screen);
  const endAppState = appState.subscribe((state) => {
    if (state === 'active') void checkForCodePushUpdate(screen);
  });
  const endInvitations = links.subscribe((url) => isLiveLink(url) && openClass(screen, url));
  screen.followLinks = () => {
    screen.removeListeners();
    screen.removeListeners = links.subscribe((url) => {
      // On Android, Microsoft's sign-in page returns by a link, too. It must not replace the one to follow.
      if (!isLiveLink(url) && !url.startsWith('msauth:')) screen.newLink = handleOpenURL(screen, url);
    });
  };
  screen.followLinks();
  return () => {
    endInvitations();
    endNetwork();
    endAppState();
    screen.close();
    void StorageHelper.deleteItem(keys.keyNotificationScrollPosition);
  };
}
