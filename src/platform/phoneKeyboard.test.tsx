import { act, renderHook } from '@testing-library/react';
import { Dimensions, Keyboard, Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { deviceInfo } from './device';

vi.mock('react-native-keyboard-controller', () => ({
  KeyboardProvider: null,
  useKeyboardState: (select: (state: object) => number) => select({ isVisible: true, height: 300 }),
}));

vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
const listen = vi.spyOn(Keyboard, 'addListener');
const { useKeyboardHeight } = await import('./keyboard.tsx');
const [, open] = listen.mock.calls.find(([event]) => event === 'keyboardWillShow')!;

it.each([
  ['an iPhone', 'the app’s own keyboard', 500, 300],
  ['an iPhone', 'that of the app before', 500, 0],
  ['an iPad with a window that ends 120 above the screen’s edge', 'the app’s own keyboard', 620, 180],
  ['an iPad with a window above the keyboard', 'the app’s own keyboard', 900, 0],
  ['an iPad', 'that of the app beside it', 500, 300],
])('on %s, %s from %i on covers %i', (device, keyboard, screenY, covered) => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 400, height: 800, scale: 1, fontScale: 1 });
  deviceInfo.isPad = device.startsWith('an iPad');
  const { result } = renderHook(useKeyboardHeight);
  const endCoordinates = { screenX: 0, screenY, width: 400, height: 300 };
  act(() => open({ endCoordinates, isEventFromThisApp: keyboard.includes('own') } as never));
  expect(result.current).toBe(covered);
});
