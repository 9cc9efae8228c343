import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';
import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { useBottomPadding } from '../../ui/bottomPadding';
import { AppWindow } from '../../ui/dialogs/AppWindow';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { statusBarBackgrounds } from '../../ui/statusBarBackgrounds';
import { phoneLayout } from './phoneLayout';

const Stack = createStackNavigator();
const Player = () => <StatusBarConfiguration barStyle={BarStyle.DARK} hide />;
const Chat = () => null;

afterEach(() => {
  vi.restoreAllMocks();
});

it('iPhones show the status bar over a chat that was opened over a page without it', () => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  const navigation = createNavigationContainerRef<any>();
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator screenLayout={phoneLayout}>
        <Stack.Screen name="Player" component={Player} />
        <Stack.Screen name="Chat" component={Chat} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const shown = () => statusBarBackgrounds.get().at(-1);
  expect(shown()).toMatchObject({ isHidden: true });
  act(() => navigation.navigate('Chat'));
  expect(shown()).toMatchObject({ isHidden: false, style: 'light' });
});

const Room = ({ testID }: { testID: string }) => <Text testID={testID}>{useBottomPadding()}</Text>;
const Page = () => (
  <>
    <Room testID="page" />
    <AppWindow>
      <Room testID="dialog" />
    </AppWindow>
  </>
);

it.each<[string, StackNavigationOptions, string, string]>([
  ['below a header ends above it', {}, '48px', '0'],
  ['without a header keeps its controls clear of it', { headerShown: false }, '', '48'],
  ['below a see-through header does so, too', { headerTransparent: true }, '', '48'],
])('on Android, the system’s bar covers nothing: a page %s', (_, options, border, room) => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(true);
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 48, left: 0, right: 0 }}>
      <NavigationContainer>
        <Stack.Navigator screenLayout={phoneLayout}>
          <Stack.Screen name="Page" component={Page} options={options} />
        </Stack.Navigator>
      </NavigationContainer>
    </SafeAreaInsetsContext>,
  );
  const page = screen.getByTestId('page');
  expect([page.parentElement?.style.borderBottomWidth, page.textContent]).toEqual([border, room]);
  // A dialog covers the whole screen, whatever is beneath it.
  expect(screen.getByTestId('dialog').textContent).toBe('48');
});
