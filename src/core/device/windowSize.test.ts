import { Dimensions, type LayoutChangeEvent } from 'react-native';
import { expect, it, vi } from 'vitest';
import { appState } from '../../platform/appState';
import { takeWindowSize } from './windowSize';

const window = { width: 1024, height: 768, scale: 2, fontScale: 1.3 };

it.each([
  { width: 507, state: 'active', taken: [{ screen: window, window: { ...window, width: 507 } }] },
  { width: 1024, state: 'active', taken: [] },
  { width: 507, state: 'background', taken: [] },
])('takes a new width of an iPad’s window while the app is in use: $width, $state', (row) => {
  vi.spyOn(Dimensions, 'get').mockReturnValue(window);
  vi.spyOn(appState, 'current').mockReturnValue(row.state);
  const set = vi.spyOn(Dimensions, 'set').mockImplementation(() => {});
  takeWindowSize({
    nativeEvent: { layout: { x: 0, y: 0, width: row.width, height: 768 } },
  } as LayoutChangeEvent);
  expect(set.mock.calls.flat()).toEqual(row.taken);
  vi.restoreAllMocks();
});
