import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { changeCurrentLanguage } from '../../core/languages/languageFiles';
import { toggleScreenshot } from '../../core/permissions/toggleScreenshot';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { appState } from '../../platform/appState';
import { links } from '../../platform/links';
import { network } from '../../platform/network';
import { updates } from '../../platform/updates';
import { isLiveLink } from '../../shell/launch/findFirstScreen';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { appClose } from '../../shell/store/actions';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { loadedData } from '../../ui/lists/loadedData';
import { getRefreshToken } from '../refreshToken';
import { checkForLatestStoreVersionUpdate, fetchAppData, isReviewVersion } from './appData';
import { getUserRefAndLogin } from './hostAppNotice';
import { handleSSO, showResetPassword } from './loginLinks';
import type { LoginScreen } from './loginScreen';
import { getLogoConfig } from './organizationFlow';
import { doNormalAuthentication, doSSO } from './screenSignIn';

const { keys } = StorageHelper;
/** Texts that arrive later redraw the screen; until then it speaks English. */
const LANGUAGE_WAIT = 1500;

/** A hosting app's token counts once: whoever logs out is not signed in again by it. */
let isLaunchTokenUsed = false;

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

/** The last session's data must not reach the next person, nor its state hold up their form. */
function leaveLastSession({ login, dispatch, updateState, isAuthenticated }: LoginScreen) {
  AppHelper.prepareSignIn();
  if (isAuthenticated) dispatch(appClose());
  if (login.loginViewState === LoginViewStates.SIGNING_IN) {
    updateState({ loginViewState: LoginViewStates.NORMAL });
  }
  void loadedData.forget();
}

function logOutHandler({ params, updateState }: LoginScreen) {
  if (!params.isLogOutFromApp) return;
  // Such editions are entered from the client's own app.
  if (AppHelper.getThirdPartySSOUrl()) updateState({ isAutoLogin: true });
}

/** Who has nothing to sign in with but a name and a password gets the form at once. */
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

/** Known before any form shows: one that gave way to the organisation's page would take along what was typed. */
async function readOrganization(screen: LoginScreen): Promise<string | null> {
  const address = await StorageHelper.getItemOrNull<string>(keys.keyOrganizationUrl);
  screen.set(address ? { hasOrganization: true } : { showLoader: false });
  return address;
}

export async function checkForCodePushUpdate(screen: LoginScreen) {
  const release = await updates.check(AppHelper.getCodePushDeploymentKey()).catch(() => null);
  if (release && !screen.fields.get().release) screen.set({ release });
}

function watchNetwork() {
  let wasConnected: boolean | null = null;
  return network.subscribe(({ isConnected }) => {
    AppHelper.setOnlineStatus(isConnected);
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
  await StorageHelper.setItem(keys.keyPasswordResetSuccess, false);
  if (!(await handleSSO(screen, { url }))) await doNormalAuthentication(screen);
}

/** A visitor's way into a class. The home of somebody who is just being signed in would take its place. */
function openClass({ navigation, login }: LoginScreen, ssoUrl: string) {
  if (login.loginViewState === LoginViewStates.SIGNING_IN) return;
  Snackbar.dismiss();
  AppEvents.fire('screen:makeRoom');
  replaceCurrentScreenWithScreen(navigation, RouteNames.GUEST_USER_LIVE_MODULE_VIEW, { ssoUrl });
}

/** A link or a token that the screen was opened with. True when it settles what the screen shows. */
async function doSSOAuthentication(screen: LoginScreen): Promise<boolean> {
  if (!AppHelper.allowSSO()) return false;
  const launchToken = isLaunchTokenUsed ? '' : screen.launchToken;
  isLaunchTokenUsed ||= launchToken !== '';
  // The start also hands a hosting app's token over as the link, which it may not be.
  const entry = screen.params.ssoUrl || launchToken;
  if (!entry) {
    await getUserRefAndLogin(screen);
    return false;
  }
  if (entry !== launchToken || entry.includes('://')) return handleSSO(screen, { url: entry });
  await doSSO(screen, entry);
  return true;
}

/** Signs in with what is there: a link, a token, or whoever is still signed in on this device. */
export async function getLoginDetails(screen: LoginScreen): Promise<void> {
  if (!(await doSSOAuthentication(screen))) await doNormalAuthentication(screen);
}

/** The screen may be opened in a state of its own, by the steps that send people back to it. */
async function checkResetPasswordFlow(screen: LoginScreen) {
  const { loginViewState } = screen.params;
  if (loginViewState === LoginViewStates.RESET_PASSWORD) showResetPassword(screen);
  else if (loginViewState) screen.updateState({ loginViewState, isAutoLogin: false });
  else await getLoginDetails(screen);
}

/** Everything that comes before somebody can sign in; ends when the screen closes. */
export async function startLogin(screen: LoginScreen): Promise<void> {
  leaveLastSession(screen);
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
  await checkResetPasswordFlow(screen);
}

/** Listens for as long as the screen is open; links that sign in only until a sign-in has found its servers. */
export function listen(screen: LoginScreen): () => void {
  const endNetwork = watchNetwork();
  const endAppState = appState.subscribe((state) => {
    if (state === 'active') void checkForCodePushUpdate(screen);
  });
  const endInvitations = links.subscribe((url) => isLiveLink(url) && openClass(screen, url));
  screen.removeListeners = links.subscribe((url) => {
    if (!isLiveLink(url)) void handleOpenURL(screen, url);
  });
  return () => {
    endInvitations();
    endNetwork();
    endAppState();
    screen.close();
    void StorageHelper.deleteItem(keys.keyNotificationScrollPosition);
  };
}
