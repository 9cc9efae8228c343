import { act, render, screen } from '@testing-library/react';
import { useContext } from 'react';
import { ScreenContext } from 'react-native-screens';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { BarStyle, StatusBarConfiguration } from './StatusBarConfiguration';
import { StatusBarOnScreens } from './StatusBarOnScreens';
import { statusBarBackgrounds } from './statusBarBackgrounds';

vi.mock('../platform/barOnScreens', () => import('../platform/barOnScreens.ios'));
vi.mock('expo', () => ({ isRunningInExpoGo: () => false }));
vi.mock('react-native-screens', async () => {
  const { createContext } = await import('react');
  const InnerScreen = ({ statusBarStyle, statusBarHidden }: any) => (
    <p>{`${statusBarStyle} ${statusBarHidden}`}</p>
  );
  return { InnerScreen, ScreenContext: createContext(InnerScreen) };
});

function NativeScreen() {
  const Drawn = useContext(ScreenContext);
  return <Drawn />;
}

it('iPhones ask each screen for the bar, and get what the newest one wants', () => {
  const draw = (isVideoHidden: boolean, isPhotoOpen: boolean) => (
    <StatusBarOnScreens>
      <NativeScreen />
      <StatusBarConfiguration barStyle={BarStyle.LIGHT} hide={isVideoHidden} />
      {isPhotoOpen && <StatusBarConfiguration barStyle={BarStyle.DARK} hide />}
    </StatusBarOnScreens>
  );
  const { rerender } = render(draw(false, false));
  expect(screen.getByText('light false')).toBeTruthy();
  act(() => rerender(draw(false, true)));
  expect(screen.getByText('dark true')).toBeTruthy();
  act(() => rerender(draw(true, true)));
  expect(screen.getByText('dark true')).toBeTruthy();
  act(() => rerender(draw(true, false)));
  expect(screen.getByText('light true')).toBeTruthy();
});

it.each([
  ['an iPhone', true, 'dark'],
  ['Android, which has a background of its own there', false, 'light'],
])('the clock can be read over a light page on %s', (_, isiOS, style) => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(isiOS);
  render(<StatusBarConfiguration isOnLight barStyle={BarStyle.LIGHT} />);
  expect(statusBarBackgrounds.get().at(-1)?.style).toBe(style);
});
