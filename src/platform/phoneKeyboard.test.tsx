import { act, render, renderHook } from '@testing-library/react';
import { Dimensions, Keyboard, Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { deviceInfo } from './device';

const controller = vi.hoisted(() => ({ height: { value: 0 } }));

vi.mock('react-native-keyboard-controller', () => ({
  KeyboardProvider: null,
  useKeyboardState: (select: (state: object) => number) => select({ isVisible: true, height: 300 }),
  useReanimatedKeyboardAnimation: () => controller,
}));

vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
const listen = vi.spyOn(Keyboard, 'addListener');
const { KeyboardSpace, useKeyboardHeight } = await import('./keyboard.tsx');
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

it('makes room in a turned iPad, whose window gets its new size after the keyboard', () => {
  deviceInfo.isPad = true;
  const size = vi
    .spyOn(Dimensions, 'get')
    .mockReturnValue({ width: 1024, height: 768, scale: 1, fontScale: 1 });
  const watch = vi.spyOn(Dimensions, 'addEventListener');
  const { result } = renderHook(useKeyboardHeight);
  const endCoordinates = { screenX: 0, screenY: 724, width: 768, height: 300 };
  act(() => open({ endCoordinates, isEventFromThisApp: true } as never));
  const window = { width: 768, height: 1024, scale: 1, fontScale: 1 };
  size.mockReturnValue(window);
  act(() => {
    for (const [, resize] of watch.mock.calls) resize({ window, screen: window });
  });
  expect(result.current).toBe(300);
});

it.each([
  ['open', 300, 180],
  ['held halfway by a finger, which is measured within the window', 100, 100],
])('leaves room in an iPad’s window for a keyboard that is %s', (_, height, room) => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 400, height: 800, scale: 1, fontScale: 1 });
  deviceInfo.isPad = true;
  const endCoordinates = { screenX: 0, screenY: 620, width: 400, height: 300 };
  act(() => open({ endCoordinates, isEventFromThisApp: true } as never));
  controller.height.value = -height;
  const { container } = render(<KeyboardSpace below={0} onLayout={() => {}} />);
  expect(container.firstElementChild).toHaveProperty('style.height', `${room}px`);
});
