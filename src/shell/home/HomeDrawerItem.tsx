import { getDrawerStatusFromState, useDrawerStatus } from '@react-navigation/drawer';
import { getFocusedRouteNameFromRoute } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';
import { BackHandler } from 'react-native';
import { useDispatch } from 'react-redux';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { readText } from '../../core/lib/readValues';
import type { DrawerNavigation } from '../../core/Navigation';
import { HTTP_STATUS_CODES } from '../../core/requests/statusCodes';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { launchImage } from '../../platform/launchImage';
import { leavingWindows } from '../../platform/leavingWindows';
import { links } from '../../platform/links';
import { AppView, AppViewTypes } from '../../ui/AppView';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { AppErrorView } from '../../ui/ErrorView';
import { frontScreen } from '../../ui/frontScreen';
import { afterInteractions } from '../../ui/interactions';
import { provideLinkFollower } from '../../ui/openInApp';
import { useBackPress } from '../../ui/useBackPress';
import { useLatest } from '../../ui/useLatest';
import { isOwnScreen } from '../links/isOwnPage';
import { AllStackNavigator } from '../navigation/AllStackNavigator';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { hasOpenWork, openActivities } from '../navigation/openActivities';
import { RouteNames } from '../RouteNames';
import type { ScreenProps } from '../registry';
import type { ParamsOf } from '../routes';
import { forgetSession, stopSession } from '../session/endOfSession';
import { endSessionServices } from '../session/sessionServices';
import { signInWithStoredCredentials } from '../session/signInWithStoredCredentials';
import { UserSessionHelper } from '../session/UserSessionHelper';
import { logOut } from '../store/actions';
import { DrawerContext } from './DrawerContext';
import { followAppLink } from './followAppLink';
import { GlobalContext } from './GlobalContext';
import { useLongAbsence } from './useLongAbsence';
import { useQueuedWork } from './useQueuedWork';
import { useUnreadCounts } from './useUnreadCounts';

const IOS_LINK_PAUSE = 500;
const { UNAUTHORIZED, BAD_GATEWAY, SERVICE_UNAVAILABLE } = HTTP_STATUS_CODES;

const startKeepAlive = (onFailure: (status: number | '') => void) => {
  UserSessionHelper.setCallBackForAJAXFailure(onFailure);
  UserSessionHelper.setUserLoggedInStatus(true);
  UserSessionHelper.initializeUserSessionTimer();
};

/**
 * Shows that the session has ended, once over each screen, and that the service is not available, unless that
 * is on screen already.
 */
function useRequestFailures(leave: () => void, signInAgain: () => void) {
  // The alert stays with the screen that it came over. In the meantime, a notification may open another
  // screen, whose requests would fail without saying why.
  const toldOver = useRef<string | null | undefined>(null);
  const unavailableOver = useRef<string | null | undefined>(null);
  const handle = (status: number | '', _reason?: unknown, responseText?: string) => {
    const { login, common } = CurrentLanguage.Language;
    const isUnavailable = status === BAD_GATEWAY || status === SERVICE_UNAVAILABLE;
    // All widgets of a screen may fail at once.
    if (isUnavailable && unavailableOver.current !== frontScreen.get()) {
      unavailableOver.current = frontScreen.get();
      AppAlert.show({
        message: login.serviceUnavailable,
        neutralText: common.okayText,
        onNeutral: () => {
          unavailableOver.current = null;
        },
      });
    }
    // Only when nobody is logging out: a logout ends the session on purpose.
    if (status !== UNAUTHORIZED || !UserSessionHelper.isUserLoggedIn) return;
    if (toldOver.current === frontScreen.get()) return;
    // People who came in without a network may be in the middle of something: the first refusal after that
    // signs them in.
    if (AppHelper.isTokenAwaited() && hasOpenWork()) return;
    const isFirst = toldOver.current === null;
    toldOver.current = frontScreen.get();
    if (AppHelper.isTokenAwaited()) {
      // Later refusals may come while the login screen opens.
      if (isFirst) signInAgain();
      return;
    }
    // A request that failed with the session may have left a notice such as "Saving …" forever.
    Snackbar.dismiss();
    AppAlert.show({
      message: readText(parseJson(responseText)?.message) || login.sessionTimeout,
      neutralText: common.okayText,
      onNeutral: () => {
        // The pop-up of a notification closes with the session. If it closed together with this alert over
        // it, iOS would close only the alert, and the pop-up would stay over the login form, unseen, and take
        // every tap.
        // Seen with react-native 0.88.
        if (PlatformHelper.isIosApp()) void leavingWindows.haveClosed().then(leave);
        else leave();
      },
      isLastWord: true,
    });
  };
  useAppEvent('ajax:failure', handle);
  return handle;
}

function askToExit() {
  const { common, drawer } = CurrentLanguage.Language;
  AppAlert.show({
    title: common.confirmationText,
    message: drawer.exitAlertMessage,
    positiveText: common.yesText,
    onPositive: () => BackHandler.exitApp(),
    negativeText: common.noText,
  });
}

/**
 * Closes the menu at Back and Escape, in browsers. Registered when the menu opens, it is called before the
 * handlers of the page behind the menu. It is a component of its own: otherwise, the menu would redraw all screens.
 */
function MenuBackPress({ navigation }: { navigation: DrawerNavigation }) {
  const isOpen = useDrawerStatus() === 'open';
  useBackPress(() => {
    navigation.closeDrawer();
    return true;
  }, isOpen);
  return null;
}

/** What all signed-in screens need: links, ended sessions, the back button at home and unread counts. */
export function HomeDrawerItem({ navigation, route }: ScreenProps & { navigation: DrawerNavigation }) {
  const { initialRouteName } = useContext(DrawerContext);
  const dispatch = useDispatch();
  const counts = useUnreadCounts();
  useQueuedWork();
  useLongAbsence();

  const openLogin = (params?: ParamsOf<'LOGIN_VIEW'>) => {
    // Closes the alert about the ended session: its button would end the session that a link is starting now.
    AppEvents.fire('screen:makeRoom');
    replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, params);
  };
  /** Deletes nothing that is stored: after a logout in another tab, it may be the next person's. */
  const endHere = () => {
    stopSession();
    void endSessionServices();
    forgetSession();
    dispatch(logOut());
    openLogin();
  };
  const leave = () => {
    // The onboarding status belongs to this person, not to the next one who signs in.
    void StorageHelper.deleteItem(StorageHelper.keys.keyOnboardingStatus);
    endHere();
  };
  const handleFailure = useRequestFailures(leave, () => signInWithStoredCredentials(navigation));

  useAppEvent('ajax:locationError', ({ errorCode }) =>
    replaceCurrentScreenWithScreen(navigation, RouteNames.GEO_FENCING_VIEW, { errorCode }),
  );

  useBackPress(() => {
    if (getDrawerStatusFromState(navigation.getState()) === 'open') {
      navigation.closeDrawer();
      return true;
    }
    const screen = getFocusedRouteNameFromRoute(route) ?? RouteNames.HOME_VIEW;
    if (screen !== RouteNames.HOME_VIEW) return false;
    askToExit();
    return true;
    // A web page cannot close the browser, which goes back by itself.
  }, !deviceInfo.isBrowser);

  useAppEvent('screen:makeRoom', () => navigation.closeDrawer());

  const handleLink = (url: string, isPressed = false) => {
    Snackbar.dismiss();
    AppEvents.fire('screen:makeRoom');
    const follow = () => void followAppLink(url, { dispatch, openLogin, isPressed });
    // A box has to stay open as long as a page of the system may cover it. A link replaces the home, and the
    // box with it: follow it only after the box has closed.
    const followInTurn = leavingWindows.areBeneathPage() ? () => void afterInteractions(follow) : follow;
    if (PlatformHelper.isiOS()) setTimeout(followInTurn, IOS_LINK_PAUSE);
    else follow();
  };
  const latest = useLatest({ handleLink, handleFailure, endHere });

  useEffect(() => {
    launchImage.hide();
    startKeepAlive((status) => latest.current.handleFailure(status));
    const endings = [
      links.subscribe((url) => latest.current.handleLink(url)),
      provideLinkFollower((url) => {
        // To follow a link, the app closes all screens and signs in again. Where that would close a quiz or ask for
        // the password, the browser takes the link instead.
        const isOwn =
          isOwnScreen(url) && openActivities().length === 0 && !ApplicationSettingsHelper.forceRelogin;
        if (isOwn) latest.current.handleLink(url, true);
        return isOwn;
      }),
      appState.subscribe(UserSessionHelper.handleAppStateChange),
      // Both a logout and the sign-in of somebody else delete it.
      StorageHelper.onDeletedByOtherTab(StorageHelper.keys.keyAuthResponse, () => latest.current.endHere()),
    ];
    return () => {
      for (const end of endings) end();
    };
  }, []);

  return (
    <AppView animate type={AppViewTypes.STACK_SCREEN}>
      <AppErrorView onFailedAgain={leave}>
        <GlobalContext.Provider value={counts}>
          <AllStackNavigator initialRouteName={initialRouteName} />
          {deviceInfo.isBrowser && <MenuBackPress navigation={navigation} />}
        </GlobalContext.Provider>
      </AppErrorView>
    </AppView>
  );
}
