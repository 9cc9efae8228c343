import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { CommonActions, createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render, screen } from '@testing-library/react';
import { Animated, type LayoutChangeEvent, type ScrollViewProps, Text } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { deviceInfo, type PlatformName } from '../../platform/device';
import { RowScroll } from '../lists/RowScroll';
import { AppTabBar } from './AppTabBar';
import { swipedTabs } from './TabPage';

let row: ScrollViewProps;
vi.mock('../lists/SideScroll', () => ({
  SideScroll: (props: ScrollViewProps) => {
    row = props;
    return <div data-testid="first">{props.children}</div>;
  },
}));

const { isBrowser, platform } = deviceInfo;
afterEach(() => {
  Object.assign(deviceInfo, { isBrowser, platform });
});

const Tabs = createMaterialTopTabNavigator();
const Page = () => (
  <RowScroll>
    <Text>card</Text>
  </RowScroll>
);

// Android's pager would take the drag from any other scroll view.
it('a row in a swiped tab gets a drag before the tabs do, unless it fits', () => {
  deviceInfo.isBrowser = false;
  render(
    <NavigationContainer>
      <Tabs.Navigator {...swipedTabs} tabBar={(props) => <AppTabBar {...props} />}>
        <Tabs.Screen name="page" component={Page} />
      </Tabs.Navigator>
    </NavigationContainer>,
  );
  expect(screen.getByTestId('first').textContent).toBe('card');
  act(() => row.onLayout?.({ nativeEvent: { layout: { width: 390 } } } as LayoutChangeEvent));
  for (const [width, isLong] of [
    [600, true],
    [200, false],
  ] as const) {
    act(() => row.onContentSizeChange?.(width, 100));
    expect(row.scrollEnabled).toBe(isLong);
  }
});

const Stack = createStackNavigator();
const Empty = () => null;
const TwoTabs = () => (
  <Tabs.Navigator {...swipedTabs}>
    <Tabs.Screen name="Current" component={Empty} />
    <Tabs.Screen name="Past" component={Empty} />
  </Tabs.Navigator>
);

it('a pager that reports its new tab late changes it, and closes nothing', () => {
  deviceInfo.isBrowser = false;
  const navigation = createNavigationContainerRef<any>();
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Modules" component={TwoTabs} />
        <Stack.Screen name="Module" component={Empty} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const target = navigation.getRootState()?.routes[0]?.state?.key;
  act(() => navigation.navigate('Module'));
  act(() => navigation.dispatch({ ...CommonActions.navigate('Past'), target }));
  expect(navigation.getCurrentRoute()?.name).toBe('Module');
  act(() => navigation.goBack());
  expect(navigation.getCurrentRoute()?.name).toBe('Past');
});

// With two tabs, the pager of an iPhone in Arabic reports 0 for the second one.
it.each<[PlatformName, boolean, string]>([
  ['ios', true, '1'],
  ['ios', false, '0'],
  ['android', true, '0'],
])('the line of the open tab on %s (right to left: %s) has opacity %s', (name, isRTL, opacity) => {
  Object.assign(deviceInfo, { isBrowser: false, platform: name });
  vi.spyOn(LocalesHelper, 'isRTL').mockReturnValue(isRTL);
  render(
    <AppTabBar
      state={{ routes: ['one', 'two'].map((key) => ({ key, name: key })), index: 1 }}
      descriptors={{}}
      navigation={{} as never}
      position={new Animated.Value(0).interpolate({ inputRange: [0, 1], outputRange: [0, 1] })}
    />,
  );
  const line = screen.getByRole('tab', { selected: true }).lastElementChild as HTMLElement;
  expect(line.style.opacity).toBe(opacity);
});
