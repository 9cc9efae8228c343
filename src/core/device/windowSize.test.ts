import { Dimensions, type LayoutChangeEvent } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { appState } from '../../platform/appState';
import { takeWindowSize } from './windowSize';

const window = { width: 1024, height: 768, scale: 2, fontScale: 1.3 };
const narrow = { screen: window, window: { ...window, width: 507 } };

const layOut = (width: number) =>
  takeWindowSize({ nativeEvent: { layout: { x: 0, y: 0, width, height: 768 } } } as LayoutChangeEvent);

afterEach(() => vi.restoreAllMocks());

it.each([
  { width: 507, taken: [narrow] },
  { width: 1024, taken: [] },
])('takes a new width of an iPad’s window while the app is in use: $width', ({ width, taken }) => {
  vi.spyOn(Dimensions, 'get').mockReturnValue(window);
  const set = vi.spyOn(Dimensions, 'set').mockImplementation(() => {});
  layOut(width);
  expect(set.mock.calls.flat()).toEqual(taken);
});

it('takes none while the app is away, and the last one at the return', () => {
  vi.spyOn(Dimensions, 'get').mockReturnValue(window);
  const set = vi.spyOn(Dimensions, 'set').mockImplementation(() => {});
  vi.spyOn(appState, 'current').mockReturnValue('background');
  const listeners = new Set<(state: string) => void>();
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  });
  layOut(320);
  layOut(507);
  expect(set).not.toHaveBeenCalled();
  for (const tell of [...listeners]) tell('active');
  expect(set.mock.calls.flat()).toEqual([narrow]);
  expect(listeners.size).toBe(0);
});
