import { renderHook } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { deviceInfo } from '../../platform/device';
import { orientation } from '../../platform/orientation';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { PageInView } from '../../ui/useInView';
import { useFullScreen } from './useFullScreen';
import type { VideoPlayback } from './VideoPlayback';

const phone = vi.hoisted(() => ({ window: { width: 0, height: 0 }, pressBack: (): boolean => false }));
vi.mock('react-native', async (load) => ({
  ...(await load<typeof import('react-native')>()),
  useWindowDimensions: () => phone.window,
}));
vi.mock('../../platform/pageFullScreen', async () => await import('../../platform/pageFullScreen.ts'));
vi.mock('../../ui/useBackPress', () => ({
  useBackPress: (press: () => boolean, isActive: boolean) => {
    phone.pressBack = () => isActive && press();
  },
}));

const film = { onFullScreenChange: () => {}, videoPlayer: { current: null } } as unknown as VideoPlayback;

it.each([
  { device: 'phone', short: 400, isLocked: true },
  { device: 'tablet', short: 800, isLocked: false },
])('on a $device held sideways, Back only ends full screen: $isLocked', ({ short, isLocked }) => {
  const upright = { width: short, height: 2 * short };
  const sideways = { width: 2 * short, height: short };
  phone.window = sideways;
  renderHook(() => useFullScreen(film)).unmount();
  expect(phone.pressBack()).toBe(isLocked);

  phone.window = upright;
  const { result, rerender } = renderHook(() => useFullScreen(film));
  void result.current.change?.();
  phone.window = sideways;
  rerender();
  expect(phone.pressBack()).toBe(true);
  // The window is still in landscape.
  expect(phone.pressBack()).toBe(isLocked);
});

it.each([
  { device: 'an Android 16 phone', short: 400, platform: 'android', version: 36, isOffered: true },
  { device: 'an Android 15 tablet', short: 800, platform: 'android', version: 35, isOffered: true },
  { device: 'an Android 16 tablet', short: 800, platform: 'android', version: 36, isOffered: false },
  { device: 'an iPhone', short: 400, platform: 'ios', version: '27.0', isOffered: true },
  // Half of the screen belongs to another app.
  { device: 'an iPad', short: 400, platform: 'ios', version: '18.0', isPad: true, isOffered: false },
] as const)('on $device, full screen is offered: $isOffered', ({ short, isOffered, ...device }) => {
  const before = { ...deviceInfo };
  Object.assign(deviceInfo, device);
  phone.window = { width: short, height: 2 * short };
  const { result } = renderHook(() => useFullScreen(film));
  expect(result.current.change !== undefined).toBe(isOffered);
  Object.assign(deviceInfo, before);
});

it.each<[string, { isReplaced?: boolean; isUpright?: boolean }, string[]]>([
  ['is free to turn', {}, ['LANDSCAPE', 'free']],
  ['is free to turn after another language was chosen', { isReplaced: true }, ['LANDSCAPE', 'free']],
  ['stays upright if it has asked for that', { isUpright: true }, ['LANDSCAPE', 'PORTRAIT']],
])('a screen that covers a full-screen video %s', async (_, { isReplaced, isUpright }, expected) => {
  const done: string[] = [];
  vi.spyOn(orientation, 'lock').mockImplementation(async (wanted) => done.push(wanted) > 0);
  vi.spyOn(orientation, 'unlock').mockImplementation(async () => done.push('free') > 0);
  phone.window = { width: 400, height: 800 };
  let isInView = true;
  const wrapper = ({ children }: { children: ReactNode }) =>
    createElement(PageInView, { value: isInView }, children);
  let player = renderHook(() => useFullScreen(film), { wrapper });
  await player.result.current.change?.();
  if (isReplaced) {
    player.unmount();
    player = renderHook(() => useFullScreen(film), { wrapper });
  }
  if (isUpright) OrientationHelper.lockToOrientation('PORTRAIT');
  isInView = false;
  player.rerender();
  await vi.waitFor(() => expect(done).toEqual(expected));
});
