import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { statusBarBackgrounds } from '../../ui/statusBarBackgrounds';
import { phoneLayout } from './phoneLayout';

const Stack = createStackNavigator();
const Player = () => <StatusBarConfiguration barStyle={BarStyle.DARK} hide />;
const Chat = () => null;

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
