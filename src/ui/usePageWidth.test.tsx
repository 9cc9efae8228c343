import { renderHook } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { ColumnProvider, usePageWidth } from './usePageWidth';

const window = vi.hoisted(() => ({ width: 0, height: 360 }));
vi.mock('react-native', async (load) => ({
  ...(await load<typeof import('react-native')>()),
  useWindowDimensions: () => window,
}));

it.each([
  ['a phone held upright', 360, 0, 360],
  ['a phone on its side, where cards as wide as the window would overlap beside the camera', 720, 48, 672],
  ['a wide phone, whose column is clear of the camera', 844, 47, 720],
])('%s', (_, width, left, expected) => {
  window.width = width;
  const { result } = renderHook(usePageWidth, {
    wrapper: ({ children }) => (
      <SafeAreaInsetsContext.Provider value={{ top: 0, bottom: 0, left, right: 0 }}>
        <ColumnProvider value>{children}</ColumnProvider>
      </SafeAreaInsetsContext.Provider>
    ),
  });
  expect(result.current).toBe(expected);
});
