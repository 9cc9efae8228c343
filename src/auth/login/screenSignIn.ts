import { AppHelper } from '../../core/AppHelper';
import { getDeepLinkParamsFromUrl } from '../../shell/links/getDeepLinkParamsFromUrl';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { authenticateUser } from '../authenticateUser';
import { enteredName } from '../enteredName';
import { SERVICE_AWAY, type SignInRequest } from '../types';
import { isEnteredFromOutside } from '../waysIn';
import { fetchAppData, isReviewVersion } from './appData';
import type { LoginScreen } from './loginScreen';
import { tokenOfLink } from './tokenOfLink';

/** Follows links again after a sign-in that has let nobody in, unless another one runs. */
function followLinksAgain(screen: LoginScreen, { refreshToken }: SignInRequest) {
  const { isClosed, login, params } = screen;
  if (isClosed || login.loginViewState === LoginViewStates.SIGNING_IN) return;
  // A token that was refused would be refused again.
  if (refreshToken && login.failureCode !== SERVICE_AWAY) screen.params = { ...params, refreshToken: null };
  screen.followLinks();
}

/** Signs in with what was typed; `extra` overrides it. */
export async function preAuthenticationProcess(
  screen: LoginScreen,
  extra: SignInRequest = {},
): Promise<void> {
  // While a link was being looked up, the person may have signed in by hand.
  if (screen.isClosed) return;
  if (!screen.fields.get().isReviewVersionDataFetched) {
    // Show at once that the sign-in runs: the request below takes a moment.
    screen.updateState({ loginViewState: LoginViewStates.SIGNING_IN });
    const isReviewed = isReviewVersion(await fetchAppData());
    if (screen.isClosed) return;
    screen.set({ isReviewVersion: isReviewed, isReviewVersionDataFetched: true });
  }
  const { username, password, isReviewVersion: isReviewed } = screen.fields.get();
  const request: SignInRequest = {
    username: username && enteredName(username),
    password,
    navigation: screen.navigation,
    ...getDeepLinkParamsFromUrl(screen.authUrl),
    isReviewVersion: isReviewed,
    isGuestLogin: screen.login.isGuestLogin,
    ...extra,
  };
  await screen.dispatch(authenticateUser(request, screen.navigation, () => screen.removeListeners()));
  followLinksAgain(screen, request);
}

/** Signs in with a token from a link, a sign-on page or the hosting app. */
export async function doSSO(screen: LoginScreen, token: string, extra: SignInRequest = {}): Promise<void> {
  if (screen.isClosed) return;
  screen.updateState({ isAutoLogin: true });
  const request: SignInRequest = {
    stringParameter: token,
    uniqueID: Date.now(),
    referrer: '',
    isFromMobile: true,
    ...extra,
    isReviewVersion: screen.fields.get().isReviewVersion,
  };
  await screen.dispatch(authenticateUser(request, screen.navigation));
  // This may have overtaken a sign-in with typed texts, which has stopped listening for links.
  followLinksAgain(screen, request);
}

/** The hosting app's token, which may come as a link. */
export const hostTokenOf = ({ launchToken }: LoginScreen) => tokenOfLink(launchToken) || launchToken;

/** Whether the hosting app's token has opened the last session. */
const hasHostSession = async (hostToken: string) =>
  hostToken !== '' && (await import('./followedLinks')).followedLinks.isOwners(hostToken);

/** Whether the last session may be shown without a connection: a hosting app's new token may be somebody else's. */
export async function isSessionOwn(screen: LoginScreen): Promise<boolean> {
  const hostToken = hostTokenOf(screen);
  return hostToken === '' || hasHostSession(hostToken);
}

/**
 * Signs in again whoever this refresh token belongs to. If the server refuses it, the hosting app's token may still be
 * good.
 */
export async function renewSignIn(screen: LoginScreen, refreshToken: string, extra: SignInRequest = {}) {
  screen.tryAgain = () => signInAgain(screen);
  const request = { refreshToken, ...extra };
  const hostToken = hostTokenOf(screen);
  if (await hasHostSession(hostToken)) {
    await doSSO(screen, hostToken, { ...getDeepLinkParamsFromUrl(screen.authUrl), ...request });
  } else await preAuthenticationProcess(screen, request);
}

/** Signs in with the refresh token that is stored on this device. Without one, the form is shown. */
export async function signInAgain(screen: LoginScreen, extra: SignInRequest = {}): Promise<void> {
  const refreshToken = await screen.findRefreshToken();
  screen.updateState({ isAutoLogin: Boolean(refreshToken) });
  if (refreshToken) await renewSignIn(screen, refreshToken, extra);
}

/**
 * Signs in again whoever is still signed in on this device; otherwise, the ways to sign in are shown. In an
 * edition without a form, the stored sign-in is always used, even after the server has ended a session.
 */
export async function doNormalAuthentication(screen: LoginScreen): Promise<void> {
  const { params } = screen;
  const hasForm = AppHelper.allowLogin();
  const isKept = !isEnteredFromOutside() || (await screen.findRefreshToken());
  if (!isKept && !params.useLoginCredentials) return;
  const isWanted = !hasForm || params.isAutoLogin || screen.login.isAutoLogin;
  if (isWanted && !screen.fields.get().isReviewVersion) await signInAgain(screen);
  else screen.updateState({ isAutoLogin: false });
}
