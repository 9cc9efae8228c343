import {
  DefaultTheme,
  findFocusedRoute,
  NavigationContainer,
  type NavigationState,
} from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { useMemo } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { TelemetryHeaderHelper } from '../../core/telemetry/TelemetryHeaderHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { randomUUID } from '../../platform/random';
import { screenName } from '../../platform/screenName';
import { ignoreDoubleClicks } from '../../ui/doubleClicks';
import { frontPage, frontScreen } from '../../ui/frontScreen';
import { keepSwipesOnRows } from '../../ui/keepSwipesOnRows';
import { StatusBarOnScreens } from '../../ui/StatusBarOnScreens';
import { loadable } from '../loadable';
import { type RouteKey, RouteNames } from '../RouteNames';
import { registry, type ScreenRow } from '../registry';
import { keepHistoryInStep } from './browserHistory';
import { HttpLoggingHelper } from './HttpLoggingHelper';
import { navigationRef, onNavReady } from './navigationRef';
import { type ScreenProperties, ScreenPropertiesContext } from './ScreenPropertiesContext';

const Stack = createStackNavigator();

const screenOptions = {
  headerShown: false,
  gestureEnabled: false,
  animationTypeForReplace: 'push',
  cardStyle: { flex: 1 },
} as const;

/** The label of a tab can also be an element instead of a text. */
const textOf = (title: unknown) => (typeof title === 'string' && title ? title : undefined);

function nameScreen(isNew: boolean) {
  const { title, tabBarLabel } = (navigationRef.getCurrentOptions() ?? {}) as Record<string, unknown>;
  const appName = AppSwitchDataHelper.getWhiteLabelAppConfig().APP_NAME || deviceInfo.applicationName;
  screenName.show({ title: textOf(title) ?? textOf(tabBarLabel), appName, isNew });
}

function handleReady() {
  onNavReady();
  if (deviceInfo.isBrowser) {
    ignoreDoubleClicks();
    keepSwipesOnRows();
    keepHistoryInStep();
  }
  nameScreen(true);
  navigationRef.addListener('options', () => nameScreen(false));
  HttpLoggingHelper.install();
  TelemetryHeaderHelper.setTelemetryContext({
    uiApp: 'KorvalApp',
    flowId: randomUUID(),
    screenName: navigationRef.getCurrentRoute()?.name ?? '',
  });
}

function findPage({ routes, index = routes.length - 1, type, history }: NavigationState): string | undefined {
  // The open side menu covers the page as another one would.
  if ((history as { type: string }[] | undefined)?.some((entry) => entry.type === 'drawer')) return 'menu';
  const { key, state } = routes[index];
  return (state && findPage(state as NavigationState)) ?? (type === 'tab' ? undefined : key);
}

function handleStateChange(state: NavigationState | undefined) {
  const screen = state && findFocusedRoute(state);
  if (!screen) return;
  if (screen.key !== frontScreen.get()) nameScreen(true);
  frontScreen.set(screen.key);
  frontPage.set(findPage(state));
  TelemetryHeaderHelper.setTelemetryContext({ screenName: screen.name });
}

/** The outermost stack: the screens before the signed-in home, and that home itself. */
export function LaunchNavigator({ screenProperties }: { screenProperties: ScreenProperties }) {
  const rows = useMemo(
    () => Object.entries(registry.rootScreens()).filter(([, row]) => row?.load) as [RouteKey, ScreenRow][],
    [],
  );
  const theme = useMemo(
    () => ({
      ...DefaultTheme,
      colors: { ...DefaultTheme.colors, background: CurrentTheme.Theme.BACKGROUNDCOLOR },
    }),
    [],
  );
  return (
    <ScreenPropertiesContext.Provider value={screenProperties}>
      <NavigationContainer
        ref={navigationRef}
        onReady={handleReady}
        onStateChange={handleStateChange}
        direction={LocalesHelper.isRTL() ? 'rtl' : 'ltr'}
        documentTitle={{ enabled: false }}
        theme={theme}
      >
        <StatusBarOnScreens>
          <Stack.Navigator
            initialRouteName={RouteNames.SPLASH_SCREEN_VIEW}
            screenOptions={screenOptions}
            // If screens can be detached, Android attaches each one only after it was first drawn. Password
            // managers then never find the fields of the sign-in form.
            detachInactiveScreens={!PlatformHelper.isAndroidApp()}
          >
            {rows.map(([key, { load, initialParams, getId }]) => (
              <Stack.Screen
                key={key}
                name={RouteNames[key]}
                component={loadable(load!)}
                initialParams={initialParams}
                getId={getId}
              />
            ))}
          </Stack.Navigator>
        </StatusBarOnScreens>
      </NavigationContainer>
    </ScreenPropertiesContext.Provider>
  );
}
