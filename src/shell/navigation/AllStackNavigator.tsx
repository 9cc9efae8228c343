import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';
import { useEffect, useMemo } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { deviceInfo } from '../../platform/device';
import { useSidePadding } from '../../ui/useSidePadding';
import { offerScreens } from '../development/offerScreens';
import { loadable } from '../loadable';
import { type RouteKey, RouteNames } from '../RouteNames';
import { registry, type ScreenProps, type ScreenRow } from '../registry';
import { withSecureWindow } from '../withSecureWindow';
import { commonHeader, HEADER_HEIGHT } from './headers/commonHeader';
import { inColumn } from './inColumn';
import { keepOwnParams } from './keepOwnParams';
import { phoneLayout } from './phoneLayout';
import { withRestoredFocus } from './withRestoredFocus';

const Stack = createStackNavigator();

function componentOf({ load, isColumn, secureAs }: ScreenRow) {
  const loaded = loadable<any>(load);
  const component = isColumn ? inColumn(loaded) : loaded;
  return secureAs ? withSecureWindow(component, RouteNames[secureAs]) : component;
}

function optionsOf(
  { header }: ScreenRow,
  props: ScreenProps,
  top: number,
  { paddingStart, paddingEnd }: ReturnType<typeof useSidePadding>,
): StackNavigationOptions {
  const common = commonHeader(props);
  const own = typeof header === 'function' ? header(props) : header;
  const options = { ...common, ...own };
  // On iOS, a modal card starts below the status bar.
  const statusBar = options.presentation === 'modal' && PlatformHelper.isiOS() ? 0 : top;
  return {
    ...options,
    headerStyle: [options.headerStyle, { height: HEADER_HEIGHT + statusBar }],
    // By itself, an Arabic header would leave room for a bar at the right on its left side.
    // Seen with @react-navigation/elements 2.9.
    headerLeftContainerStyle: [options.headerLeftContainerStyle, { marginStart: paddingStart }],
    headerRightContainerStyle: [options.headerRightContainerStyle, { marginEnd: paddingEnd }],
  };
}

/** The stack of every signed-in screen. */
export function AllStackNavigator({ initialRouteName }: { initialRouteName?: string }) {
  const { top } = useSafeAreaInsets();
  const sidePadding = useSidePadding();
  useEffect(offerScreens, []);
  const rows = useMemo(
    () =>
      (Object.entries(registry.screens()) as [RouteKey, ScreenRow][]).map(([key, row]) => ({
        key,
        row,
        component: componentOf(row),
      })),
    [],
  );
  return (
    <Stack.Navigator
      initialRouteName={initialRouteName ?? RouteNames.HOME_VIEW}
      UNSTABLE_router={keepOwnParams}
      screenLayout={deviceInfo.isBrowser ? withRestoredFocus : phoneLayout}
      // In a browser a card would grow with its content, and lists in it would not scroll.
      screenOptions={{ cardStyle: { flex: 1 } }}
      // A browser forgets the scroll position of a screen that is taken out of the page.
      detachInactiveScreens={!deviceInfo.isBrowser}
    >
      {rows.map(({ key, row, component }) => (
        <Stack.Screen
          key={key}
          name={RouteNames[key]}
          component={component}
          options={(props) => optionsOf(row, props, top, sidePadding)}
          getId={row.getId}
          initialParams={row.initialParams}
        />
      ))}
    </Stack.Navigator>
  );
}
