import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { showFailure } from '../../core/showFailure';
import { StorageHelper } from '../../core/storage/StorageHelper';
import {
  askToChangeAccount,
  askToSignInAgain,
  isSingleSignOn,
  leadsToSignIn,
} from '../../shell/links/askToChangeAccount';
import { getDeepLinkParamsFromUrl } from '../../shell/links/getDeepLinkParamsFromUrl';
import { resolveWebLink } from '../../shell/links/resolveLink';
import { asMemberLink, getUrlRouteType } from '../../shell/links/urlRouteTypes';
import { isMeetingLink, isSignOnLink, isWebLink, MEETING_SESSION } from '../../shell/links/webLinks';
import { withoutQuery } from '../../shell/links/withoutQuery';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { openOutside } from '../../ui/openOutside';
import { readSessionOwner } from '../sessionOwner';
import { linkReference } from './linkReference';
import type { LoginScreen } from './loginScreen';
import { doSSO, renewSignIn } from './screenSignIn';
import { tokenOfLink } from './tokenOfLink';

const { keys } = StorageHelper;
const SHEET_PAUSE = 350;

function lastSegment(url: string): string {
  const path = withoutQuery(url);
  return path.slice(path.lastIndexOf('/') + 1);
}

/** The form of a link takes the place of the organisation's page, which then no longer says why a sign-in failed. */
const withoutOrganization = {
  showLoader: false,
  enableClientView: false,
  redirectToClientView: false,
  isOrganizationSpeaking: false,
};

export function showResetPassword(screen: LoginScreen) {
  screen.set({
    isResetPasswordView: true,
    passwordLink: screen.authUrl,
    ...withoutOrganization,
  });
  screen.updateState({ loginViewState: LoginViewStates.RESET_PASSWORD, isAutoLogin: false });
}

/** Forgets that a sign-in has demanded a new password. */
export function forgetDemandedPassword(screen: LoginScreen) {
  screen.params = { ...screen.params, encryptedString: undefined };
  screen.updateState({
    handleFirstTimeLogin: false,
    encryptedString: undefined,
    intermediateAccessToken: undefined,
  });
}

/**
 * Opens the form for a new password. Editions that ask for the organisation first don't show it for a used
 * link.
 */
async function followResetLink(screen: LoginScreen, wasUsed: boolean) {
  // Forget a new password that a sign-in demanded: the link may be for another person.
  forgetDemandedPassword(screen);
  if (AppHelper.shouldDisplayUnifiedLogin() && wasUsed) {
    screen.updateState({ loginViewState: LoginViewStates.RESET_PASSWORD, isAutoLogin: false });
  } else showResetPassword(screen);
}

const loadFollowedLinks = async () => (await import('./followedLinks')).followedLinks;

/** The refresh token of whoever is still signed in by this link: the link's own token is used up. */
async function refreshTokenOf(screen: LoginScreen, token: string): Promise<string | null> {
  const refreshToken = await screen.findRefreshToken();
  return refreshToken && (await (await loadFollowedLinks()).isOwners(token)) ? refreshToken : null;
}

/**
 * Whether a link's token may sign somebody in; asks the person where needed. The hosting app's own token
 * always may.
 */
async function maySignIn(screen: LoginScreen, link: string, token: string): Promise<boolean> {
  const { params, launchToken } = screen;
  if (link === launchToken) return true;
  if (await screen.findRefreshToken()) {
    return Boolean(await refreshTokenOf(screen, token)) || askToChangeAccount();
  }
  // After a logout, the system may open the app with the same link again, though nobody has pressed it.
  if (params.isLinkPressed || !(await (await loadFollowedLinks()).has(token))) return true;
  return askToSignInAgain();
}

/** Signs in with the token of a link or of the hosting app. */
export async function signInWithLink(screen: LoginScreen, token: string) {
  screen.tryAgain = () => signInWithLink(screen, token);
  const refreshToken = await refreshTokenOf(screen, token);
  // The system may deliver a link twice, but servers accept its token only once.
  const isRunning = screen.login.loginViewState === LoginViewStates.SIGNING_IN;
  if (isRunning && token === screen.linkToken) return;
  screen.linkToken = token;
  await doSSO(screen, token, {
    ...getDeepLinkParamsFromUrl(screen.authUrl),
    isLinkToken: true,
    ...(refreshToken && { refreshToken }),
  });
  if (AppHelper.retrieveUserToken() === '') return;
  // If the app restarts to change the writing direction, it still has to follow this link afterwards.
  if (!LocalesHelper.isRTLRestartInProgress) await (await loadFollowedLinks()).add(token);
}

const leadsSomewhere = (url: string | null) => Object.keys(getDeepLinkParamsFromUrl(url)).length > 0;

/**
 * Remembers the link to follow. A sign-on page in the browser returns by a link that only signs in: the link
 * that somebody opened before it still says where to go.
 */
function keepLink(screen: LoginScreen, url: string, token: string | null) {
  if (token && leadsSomewhere(screen.authUrl) && !leadsSomewhere(url)) return;
  screen.authUrl = url;
}

/** An organisation's page that is open signs in by itself, and then opens what this link asks for. */
function handToOrganization(screen: LoginScreen, authUrl: string | null) {
  const { clientViewData } = screen.fields.get();
  if (clientViewData) screen.set({ clientViewData: { ...clientViewData, authUrl } });
}

/** Opens a meeting, or remembers a class's own meeting for the home. Returns false for all other links. */
async function followMeetingLink(url: string): Promise<boolean> {
  if (isMeetingLink(url)) {
    if (!(await openOutside(url))) {
      showFailure(CurrentLanguage.Language.loginView.alert.failedLaunchingUrl);
    }
    return true;
  }
  if (!url.includes(MEETING_SESSION)) return false;
  const sessionId = lastSegment(url);
  if (sessionId) await StorageHelper.setItem(keys.keyClassroomLiveSessionId, sessionId);
  return true;
}

/** A guest's link as it opens in the account of whoever was signed in last. */
const asOwnLink = async (url: string) => asMemberLink(url, (await readSessionOwner()).dbPointer);

const findTarget = async (url: string) => (isWebLink(url) ? resolveWebLink(url).catch(() => url) : url);

async function rememberTarget(screen: LoginScreen, target: string | null) {
  if (!target || (await followMeetingLink(target))) return;
  screen.authUrl = getUrlRouteType(target).isGuestUrl ? await asOwnLink(target) : target;
  handToOrganization(screen, screen.authUrl);
}

/** Remembers what a link asks for, while something else says who signs in. */
export const rememberLink = async (screen: LoginScreen, url: string) =>
  rememberTarget(screen, await findTarget(url));

/**
 * Follows a link in an edition where links sign nobody in. The forms for a new password and for guests open
 * anyway. Returns false if the login screen should continue as without a link.
 */
export async function followWithoutSSO(screen: LoginScreen, url: string): Promise<boolean> {
  const target = (await findTarget(url)) ?? '';
  const { isResetPassword, isGuestUrl } = getUrlRouteType(target);
  const hasForm = isWebLink(target) && (isResetPassword || isGuestUrl) && !isSingleSignOn(target);
  if (hasForm) return processHttpsUrl(screen, target);
  await rememberTarget(screen, target);
  return false;
}

async function followSignInLink(screen: LoginScreen, url: string, keepsAuthUrl: boolean): Promise<boolean> {
  const token = AppHelper.getAuthToken(url);
  if (token && !keepsAuthUrl && !(await maySignIn(screen, url, token))) return false;
  if (!token || !keepsAuthUrl) keepLink(screen, url, token);
  const usedReference = await StorageHelper.getItemOrNull(keys.keyPasswordResetSuccess);
  if (usedReference) await StorageHelper.setItem(keys.keyPasswordResetSuccess, false);

  const { isResetPassword, isGuestUrl } = getUrlRouteType(url);
  if (token) await signInWithLink(screen, token);
  else if (isResetPassword) await followResetLink(screen, linkReference(url) === usedReference);
  else if (isGuestUrl) {
    screen.set({
      sessionToken: lastSegment(url),
      ...withoutOrganization,
    });
    screen.updateState({ loginViewState: LoginViewStates.GUEST_LOGIN, isAutoLogin: false });
  } else {
    const refreshToken = screen.fields.get().isReviewVersion ? null : await screen.findRefreshToken();
    if (refreshToken) await renewSignIn(screen, refreshToken);
    else {
      screen.updateState({ isAutoLogin: false });
      handToOrganization(screen, url);
    }
  }
  return true;
}

/** Acts on a web address. Returns false if the login screen should continue as without a link. */
export async function processHttpsUrl(
  screen: LoginScreen,
  url: string,
  keepsAuthUrl = false,
): Promise<boolean> {
  const isOfHostApp = url === screen.launchToken;
  const isAsked =
    !isOfHostApp && !keepsAuthUrl && (await leadsToSignIn(url)) && (await screen.findRefreshToken()) !== null;
  if (isAsked && !(await askToChangeAccount())) {
    // A class that guests are invited to opens in the person's own account.
    screen.authUrl = (await asOwnLink(url)) ?? screen.authUrl;
    return false;
  }
  if (isSignOnLink(url)) {
    screen.set({ otpUrl: url });
    screen.updateState({ isAutoLogin: false });
    screen.after(SHEET_PAUSE, () => screen.sheet.current?.open());
    return true;
  }
  if (await followMeetingLink(url)) return false;
  return followSignInLink(screen, url, keepsAuthUrl);
}

/**
 * Acts on any link, with the same answer as `processHttpsUrl`. `keepsAuthUrl` is for the link of an account that
 * somebody has just chosen on this screen: nobody is asked about it, and its token only signs in. The app then opens
 * what the link before it asks for.
 */
export async function handleSSO(
  screen: LoginScreen,
  { url = '', keepsAuthUrl = false }: { url?: string; keepsAuthUrl?: boolean },
): Promise<boolean> {
  if (!isWebLink(url)) {
    const token = tokenOfLink(url);
    if (token && !keepsAuthUrl && !(await maySignIn(screen, url, token))) return false;
    if (!token || !keepsAuthUrl) keepLink(screen, url, token);
    if (token) await signInWithLink(screen, token);
    else handToOrganization(screen, url);
    return token !== '';
  }
  const target = await resolveWebLink(url).catch(() => url);
  return target !== null && processHttpsUrl(screen, target, keepsAuthUrl);
}
