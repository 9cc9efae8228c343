import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../core/languages/TerminologyHelper';
import { readRecord } from '../core/lib/readValues';
import type { Navigation } from '../core/Navigation';
import { showAlert } from '../core/notices';
import { MicroServiceUtil } from '../core/services/MicroServiceUtil';
import { setModularMonolithApiList } from '../core/services/modularRouting';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../core/storage/StorageHelper';
import { holdLink } from '../shell/links/DeepLinkHelper';
import { replaceCurrentScreenWithScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { updateState } from '../shell/store/actions';
import { AppActionTypes, LoginViewStates } from '../shell/store/actionTypes';
import type { AppDispatch } from '../shell/store/configureStore';
import { storeRefreshToken } from './refreshToken';
import { readStoredJson } from './storedJson';
import { SERVICE_AWAY, type SignInAnswer, type SignInFailure, type SignInRequest } from './types';
import { isEnteredFromOutside } from './waysIn';

const { keys } = StorageHelper;

/** The stored sign-in or the token cannot be used now. The login screen offers to try again. */
const NOT_NOW: SignInFailure = { failureCode: SERVICE_AWAY };

function refuse(dispatch: AppDispatch) {
  const { networkInfo, offlineMessage } = CurrentLanguage.Language.common.alert;
  showAlert({
    title: networkInfo,
    message: offlineMessage,
    buttons: [{ text: CurrentLanguage.Language.common.okButton }],
  });
  dispatch(updateState({ loginViewState: LoginViewStates.NORMAL, isAutoLogin: isEnteredFromOutside() }));
}

const readLastSignIn = () =>
  Promise.all([readStoredJson(keys.keyAuthUrl), readStoredJson<SignInAnswer>(keys.keyAuthResponse)]);

/** Whether the last person who signed in may use the app without a network. */
export async function canSignInOffline(): Promise<boolean> {
  const [authUrl, answer] = await readLastSignIn();
  const settings = answer?.authenticatedUser?.applicationSettings;
  return Boolean(authUrl) && ApplicationSettingsHelper.isOfflineAllowed(settings);
}

/**
 * Lets the last person in again without a network, from the answer that their last sign-in left behind. Nobody
 * can check a name and a password here, so typed ones are refused; and logging out deletes the answer.
 */
export async function signInOffline(
  params: SignInRequest,
  navigation: Navigation,
  dispatch: AppDispatch,
  isOvertaken: () => boolean,
) {
  if (params.isLinkToken && !params.refreshToken) throw NOT_NOW;
  if (!params.refreshToken) return refuse(dispatch);
  const [authUrl, answer] = await readLastSignIn();
  if (isOvertaken()) return;
  if (!authUrl || !answer?.authenticatedUser) throw NOT_NOW;

  // Set the server before the user: a change of server ends the session.
  AppHelper.setApiUrl(authUrl);
  const before = AppHelper.getAppUser();
  const user = AppHelper.createAuthenticatedUserFromServerResponse(answer as any);
  if (!user?.allowOffline()) {
    AppHelper.setAppUser(before);
    throw NOT_NOW;
  }
  AppHelper.awaitUserToken();
  void storeRefreshToken(params.refreshToken);
  MicroServiceUtil.setMicroServiceApis(answer.msvcConfig);
  TerminologyHelper.init(readRecord(answer.terminologyInfoString));
  await setModularMonolithApiList((await readStoredJson(keys.keyModularMonolithApis)) ?? []);
  if (isOvertaken()) return;

  dispatch({ type: AppActionTypes.LOGIN_REQUEST_FULFILLED });
  dispatch({
    type: AppActionTypes.LOGIN_SET_AUTH_USER,
    data: { authenticatedUser: user, isAuthenticated: answer.authResult },
  });
  // The sign-in that follows once there is a network opens the link.
  holdLink(params, user.userId);
  replaceCurrentScreenWithScreen(navigation, RouteNames.DRAWER_HOME_VIEW, {
    initialRouteName: RouteNames.OFFLINE_VIEW,
  });
}
