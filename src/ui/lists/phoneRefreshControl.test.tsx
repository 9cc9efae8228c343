import { act, render } from '@testing-library/react';
import { useEffect, useReducer } from 'react';
import type { RefreshControlProps } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppRefreshControl } from './AppRefreshControl.tsx';

/** An iPhone's control. Unless it was pulled itself, it moves the list by its own height when it shows. */
const control = vi.hoisted(() => ({ isShown: false, offset: 500, pull: () => {} }));
vi.mock('react-native', async (load) => ({
  ...(await load<object>()),
  RefreshControl: ({ refreshing, onRefresh }: RefreshControlProps) => {
    const [, update] = useReducer((count: number) => count + 1, 0);
    useEffect(() => {
      if (refreshing && !control.isShown) control.offset -= 60;
      control.isShown = refreshing;
    });
    control.pull = () => {
      control.isShown = true;
      onRefresh?.();
      update();
    };
    return null;
  },
}));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  Object.assign(control, { isShown: false, offset: 500 });
});
afterEach(() => {
  vi.useRealTimers();
});

it.each([
  ['nobody has pulled for', false],
  ['was pulled for', true],
])('a refresh that %s leaves the list in its place', (_, isPulled) => {
  const draw = (refreshing: boolean) => <AppRefreshControl refreshing={refreshing} onRefresh={() => {}} />;
  const { rerender } = render(draw(false));
  if (isPulled) act(() => control.pull());
  // The list gets `refreshing` a little later.
  act(() => vi.advanceTimersByTime(50));
  rerender(draw(true));
  act(() => vi.advanceTimersByTime(2000));
  expect(control).toMatchObject({ isShown: isPulled, offset: 500 });
  rerender(draw(false));
  act(() => vi.advanceTimersByTime(1000));
  expect(control.isShown).toBe(false);
});
