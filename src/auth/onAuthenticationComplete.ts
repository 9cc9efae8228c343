import { AppHelper } from '../core/AppHelper';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentLanguage, getLanguages } from '../core/languages/CurrentLanguage';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { changeCurrentLanguage, fetchLanguage, updateLanguage } from '../core/languages/languageFiles';
import { TerminologyHelper } from '../core/languages/TerminologyHelper';
import { readRecord } from '../core/lib/readValues';
import { GeoErrorCode, type GeoFailure, GeoFencingHelper } from '../core/location/GeoFencingHelper';
import type { Navigation } from '../core/Navigation';
import { fetchModularMonolithConfig } from '../core/services/fetchModularMonolithConfig';
import { MicroServiceUtil } from '../core/services/MicroServiceUtil';
import type { AppUser, SignInResponse } from '../core/session/types';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../core/storage/StorageHelper';
import { ApplicationInsightsHelper } from '../core/telemetry/ApplicationInsightsHelper';
import { links } from '../platform/links';
import { replaceCurrentScreenWithScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { FirebaseHelper } from '../shell/session/FirebaseHelper';
import { IntercomHelper } from '../shell/session/IntercomHelper';
import { TelemetryEventNames } from '../shell/session/TelemetryEventNames';
import { updateState } from '../shell/store/actions';
import { AppActionTypes, LoginViewStates } from '../shell/store/actionTypes';
import type { AppDispatch } from '../shell/store/configureStore';
import { watchSignIn } from './beginSignIn';
import { consentKey } from './consentKey';
import { getLiveEventsUrl } from './getLiveEventsUrl';
import { isEntering } from './isEntering';
import { keepOnboardingStatus } from './onboardingStatus';
import { _FCMToken } from './pushToken';
import { storeRefreshToken } from './refreshToken';
import { readSessionOwner } from './sessionOwner';
import { passGates } from './signInGates';
import type { HeldSignIn, SignInAnswer, SignInRequest } from './types';

async function hasToAskForConsent(answer: SignInAnswer, isReviewVersion: boolean): Promise<boolean> {
  const { authenticatedUser } = answer;
  const isEnabled = ApplicationSettingsHelper.isCookieConsentEnabled(authenticatedUser.applicationSettings);
  if (!isEnabled || (PlatformHelper.isiOS() && isReviewVersion)) return false;
  const state = await StorageHelper.getItemOrNull(consentKey(authenticatedUser));
  return state !== AppHelper.cookieConsentAcceptedState;
}

/**
 * Puts the app into the person's language. What they picked on the login screen counts more than what the
 * server has stored.
 */
async function applyLanguage(preferred: string | null): Promise<void> {
  void StorageHelper.deleteItem(StorageHelper.keys.keyLangSwitchedInLogin);
  const isPicked = CurrentLanguage.isLangSwitchedInLogin;
  // Each pick counts once: by the next sign-in, the person may have chosen another language elsewhere.
  CurrentLanguage.setLangSwitchedInLogin = false;
  if (preferred === null || preferred === CurrentLanguage.languageLoginKey) await fetchLanguage();
  else if (isPicked) {
    // When the server does not take the choice, it still holds on this device.
    const told = updateLanguage(CurrentLanguage.languageKey).catch(() => {
      CurrentLanguage.setLangSwitchedInLogin = true;
    });
    await Promise.all([told, fetchLanguage()]);
  } else if (getLanguages().includes(preferred)) await changeCurrentLanguage(preferred);
  // The app doesn't offer their language: that of the login screen stays, with the organisation's own texts.
  else await fetchLanguage();
}

/**
 * Removes what the last person left on this device when somebody else signs in. A session that ran out had no
 * logout to do it.
 */
async function removeWhatOthersLeft({ authenticatedUser: { dbPointer, userName } }: SignInAnswer) {
  const {
    keyAuthResponse,
    keyLastInitialNotificationData,
    keyOnboardingStatus,
    keyRefreshToken,
    keySessionOwner,
  } = StorageHelper.keys;
  const last = await readSessionOwner();
  const server = AppHelper.getServerOrigin();
  const hasSameNames = last.dbPointer === dbPointer && last.userName === userName;
  if (hasSameNames && AppHelper.isPresentServer(last.server)) {
    // Earlier versions stored no server.
    if (!last.server) await StorageHelper.setItem(keySessionOwner, { ...last, server });
    return;
  }
  // On a full phone the new sign-in may not be stored, and the next start would let the last person in. A live
  // session's id stays: its link was opened on the login screen, by whoever signs in now.
  for (const key of [keyAuthResponse, keyRefreshToken, keyOnboardingStatus]) {
    await StorageHelper.deleteItem(key);
  }
  // Without a last person, the notification that started the app was meant for whoever signs in now.
  if (last.userName) await StorageHelper.deleteItem(keyLastInitialNotificationData);
  // With the same names it may be the same person, whose organisation has moved: unsent files have to stay.
  if (last.userName && !hasSameNames) {
    // Loaded on demand, to keep this code out of the app's start.
    const { removeUserData } = await import('../shell/session/userData');
    await removeUserData({ dbPointer: last.dbPointer ?? '' });
  }
  await StorageHelper.setItem(keySessionOwner, { dbPointer, userName, server });
}

/** Rejects if the session has ended while it was set up: the home would open without one. */
function checkSession({ accessToken }: SignInAnswer) {
  if (accessToken && !AppHelper.retrieveUserToken()) {
    throw new Error('The session has ended while it was set up');
  }
}

/** Sets up everything that the signed-in screens read. Null if a newer sign-in has begun since. */
async function setUpSession(
  { authResponse: answer, request, token }: HeldSignIn,
  isOvertaken: () => boolean,
) {
  await removeWhatOthersLeft(answer);
  // The system may deliver the link again at a later start. It must not count as somebody else's then.
  if (request.isLinkToken && request.stringParameter) {
    const { followedLinks } = await import('./login/followedLinks');
    await followedLinks.setOwners(request.stringParameter);
  }
  if (isOvertaken()) return null;
  const user = AppHelper.createAuthenticatedUserFromServerResponse(answer as SignInResponse);
  if (!user) throw new Error('This app has no place for people of this kind');
  const onboarding = keepOnboardingStatus(answer);
  void storeRefreshToken(answer.refreshToken);
  MicroServiceUtil.setMicroServiceApis(answer.msvcConfig);
  if (AppHelper.isGlevo()) getLiveEventsUrl().catch(() => undefined);
  await StorageHelper.setItem(StorageHelper.keys.keyAuthResponse, JSON.stringify(answer));
  void fetchModularMonolithConfig();
  await Promise.all([applyLanguage(user.userPreferredLanguage), onboarding]);
  if (isOvertaken()) return null;
  checkSession(answer);
  TerminologyHelper.init(readRecord(answer.terminologyInfoString));
  LocalesHelper.checkRTL();
  void IntercomHelper.initializeIntercom(user, token);
  FirebaseHelper.initializeFirebase(user);
  return user;
}

function openFirstScreen({ authResponse, navigation, request, dispatch }: HeldSignIn, user: AppUser) {
  dispatch({ type: AppActionTypes.LOGIN_REQUEST_FULFILLED });
  dispatch({
    type: AppActionTypes.LOGIN_SET_AUTH_USER,
    data: { authenticatedUser: user, isAuthenticated: authResponse.authResult },
  });
  ApplicationInsightsHelper.setUserContext(user);
  ApplicationInsightsHelper.trackEvent(TelemetryEventNames.LOGIN_SUCCESSFUL);
  // The link that launched the app is followed now. Forget it, or a later restart for another language
  // follows it again.
  if (!LocalesHelper.isRTLRestartInProgress) links.forgetLaunchUrl();
  return passGates(user, request, navigation);
}

/** Continues a sign-in that the location check had stopped, unless its session has ended since. */
async function resumeAfterLocationCheck(
  held: HeldSignIn,
  navigation: Navigation,
  isOvertaken: () => boolean,
): Promise<void> {
  const token = AppHelper.retrieveUserToken();
  if (isOvertaken() || !token || token !== held.authResponse.accessToken) {
    replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW);
    return;
  }
  await openFirstScreen({ ...held, navigation }, AppHelper.getAppUser());
}

async function complete(
  held: HeldSignIn,
  isReviewVersion: boolean,
  isOvertaken: () => boolean,
): Promise<void> {
  const { authResponse, navigation, dispatch } = held;
  const hasToAsk = await hasToAskForConsent(authResponse, isReviewVersion);
  if (isOvertaken()) return;
  if (hasToAsk) {
    dispatch(updateState({ loginViewState: LoginViewStates.COOKIE_CONSENT, cookieConsentRequest: held }));
    return;
  }
  const user = await setUpSession(held, isOvertaken);
  if (!user) return;
  const refusal: Partial<GeoFailure> | null = await GeoFencingHelper.canAccessNearThisLocation().then(
    () => null,
    (failure) => failure ?? {},
  );
  if (isOvertaken()) return;
  checkSession(authResponse);
  if (refusal) {
    const { errorCode = GeoErrorCode.INTERNAL_ERROR } = refusal;
    replaceCurrentScreenWithScreen(navigation, RouteNames.GEO_FENCING_VIEW, {
      errorCode,
      resumeSignIn: (from) => resumeAfterLocationCheck(held, from, isOvertaken),
    });
    return;
  }
  await openFirstScreen(held, user);
}

/**
 * Turns a sign-in answer into a running session and leads to the first screen. Forms, sign-on pages, the
 * one-time code, the first password and accepted cookies all end here.
 */
export async function onAuthenticationComplete(
  authResponse: SignInAnswer,
  navigation: Navigation,
  request: SignInRequest | undefined,
  dispatch: AppDispatch | undefined,
  token: string = _FCMToken,
  isReviewVersion = request?.isReviewVersion ?? false,
): Promise<void> {
  if (!dispatch) throw new Error('A sign-in cannot be completed without the store');
  isEntering.set(true);
  try {
    const held = { authResponse, navigation, request: request ?? {}, dispatch, token };
    await complete(held, isReviewVersion, watchSignIn());
  } finally {
    isEntering.set(false);
  }
}
