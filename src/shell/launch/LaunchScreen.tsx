import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { takeWindowSize } from '../../core/device/windowSize';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { provideRouteNames } from '../../core/settings/routeNames';
import { registerFeatures } from '../../features';
import { provideModuleScreens } from '../../models/module/moduleScreens';
import { installUserClasses } from '../../models/user/userClasses';
import { deviceInfo } from '../../platform/device';
import { KeyboardRoot } from '../../platform/keyboard';
import { network } from '../../platform/network';
import { AwayCover } from '../../ui/dialogs/AwayCover';
import { installNotices } from '../../ui/dialogs/installNotices';
import { OverlayHost } from '../../ui/dialogs/OverlayHost';
import { loadFonts } from '../../ui/loadFonts';
import { provideOwnPages } from '../../ui/openOutside';
import { preload } from '../../ui/pictures/useLoaded';
import { StatusBarBackground } from '../../ui/StatusBarBackground';
import { findDevelopmentPage } from '../development/findDevelopmentPage';
import { isOwnPage } from '../links/isOwnPage';
import { LiveSessionOverlay } from '../liveSession/LiveSessionOverlay';
import { LaunchNavigator } from '../navigation/LaunchNavigator';
import { navigateToModuleDetailsView } from '../navigation/NavigationHelper';
import { startNotifications } from '../notifications/startNotifications';
import { RouteNames } from '../RouteNames';
import { registry } from '../registry';
import { AppActionTypes } from '../store/actionTypes';
import { configureStore } from '../store/configureStore';
import { AppOverlays } from './AppOverlays';
import { loadHomeEarly } from './loadHome';

interface LaunchScreenProps {
  initialUrl: string | null;
  authTokenKey?: string;
}

installUserClasses();
provideRouteNames(() => Object.values(RouteNames));
provideOwnPages(isOwnPage);
provideModuleScreens({ navigateToModuleDetailsView, routeNames: RouteNames });
installNotices();
registerFeatures();
void loadFonts();
// Delete files that were picked before the app was closed: whatever still needs one has a copy of its own. A
// host app may keep its own files in the same folders.
if (!deviceInfo.isBrowser && !AppHelper.isInAppIntegration()) {
  import('../../platform/pickers').then((code) => code.deletePickedCopies()).catch(() => undefined);
  if (PlatformHelper.isiOS()) {
    import('../../core/files/savedFiles')
      .then((code) => code.deleteEarlierDownloads())
      .catch(() => undefined);
  }
}
// The code of the first two screens came with this file. Preloaded, they open without a busy indicator.
const { SPLASH_SCREEN_VIEW, LOGIN_VIEW } = registry.rootScreens();
for (const row of [SPLASH_SCREEN_VIEW, LOGIN_VIEW]) {
  if (row?.load) preload(row.load).catch(() => undefined);
}

export const store = configureStore();

/** The sign-in token from a host app. One edition expects it in the form of a link. */
function readAuthToken(props: LaunchScreenProps): string {
  const token = props[AppHelper.getAuthTokenKey()] || '';
  return token && AppHelper.isHafirtProd() ? `${AppHelper.getCustomUrlScheme()}://auth/${token}` : token;
}

/** Phones turn the layout themselves; in a browser, the outermost view sets its direction. */
const directionOfBrowser = () =>
  deviceInfo.isBrowser ? ({ dir: LocalesHelper.isRTL() ? 'rtl' : 'ltr' } as object) : {};

/** A host app has a window before this one starts, and may give it only a part. */
const fillsNewWindow = () => PlatformHelper.isIosApp() && !AppHelper.isInAppIntegration();

/** The root of the running app: its store, its navigator and everything that is drawn over all screens. */
export function LaunchScreen(props: LaunchScreenProps) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the props of the first render count
  const screenProperties = useMemo(
    () => ({ authToken: readAuthToken(props), initialUrl: props.initialUrl }),
    [],
  );
  const [DevelopmentPage] = useState(() => findDevelopmentPage(props.initialUrl));
  // On Android, the app's window can close while its code keeps running. The next window has to sign in by
  // itself.
  useEffect(() => void store.dispatch({ type: AppActionTypes.NAVIGATION_RESET }), []);
  useEffect(startNotifications, []);
  // Also for the screens between the login and the home, such as the first steps of new colleagues.
  useEffect(() => network.subscribe(({ isConnected }) => AppHelper.setOnlineStatus(isConnected)), []);
  useEffect(() => loadHomeEarly(store), []);

  return (
    <SafeAreaProvider>
      <KeyboardRoot>
        <Provider store={store}>
          <View
            style={styles.full}
            onLayout={fillsNewWindow() ? takeWindowSize : undefined}
            {...directionOfBrowser()}
          >
            {DevelopmentPage ? <DevelopmentPage /> : <LaunchNavigator screenProperties={screenProperties} />}
            <AwayCover />
            <AppOverlays />
            <LiveSessionOverlay />
            <OverlayHost />
            <StatusBarBackground />
          </View>
        </Provider>
      </KeyboardRoot>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({
  full: { flex: 1 },
});
