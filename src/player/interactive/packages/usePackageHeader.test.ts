import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { usePackageHeader } from './usePackageHeader';

const view = vi.hoisted(() => ({ width: 390, height: 844 }));
vi.mock('react-native', async (original) => ({
  ...(await original<object>()),
  useWindowDimensions: () => view,
}));
afterEach(() => {
  vi.useRealTimers();
  view.width = 390;
});

it.each([
  ['hides in a long page', 390, 3000, [0, 100, 300], [true, true, false]],
  ['comes back when the learner scrolls up', 390, 3000, [300, 400, 350], [false, false, true]],
  ['stays in a page that would hardly scroll without it', 390, 800, [100, 200], [true, true]],
  ['stays on a wide screen', 900, 3000, [300, 600], [true, true]],
])('the header %s', (_, width, contentHeight, offsets, expected) => {
  vi.useFakeTimers();
  view.width = width;
  const { result } = renderHook(usePackageHeader);
  const scroll = (offset: number) => {
    act(() => result.current.onScroll({ offset, height: 600, contentHeight }));
    const { isShown } = result.current;
    vi.advanceTimersByTime(400);
    return isShown;
  };
  expect(offsets.map(scroll)).toEqual(expected);
});

it('ignores how the page moves as it takes the header’s room, but never leaves its start without one', () => {
  vi.useFakeTimers();
  const { result } = renderHook(usePackageHeader);
  const scroll = (offset: number) => {
    act(() => result.current.onScroll({ offset, height: 600, contentHeight: 3000 }));
    return result.current.isShown;
  };
  expect([300, 250, 0].map(scroll)).toEqual([false, false, true]);
});

it('comes back when there is no page left to scroll up', () => {
  const { result } = renderHook(usePackageHeader);
  act(() => result.current.onScroll({ offset: 300, height: 600, contentHeight: 3000 }));
  expect(result.current.isShown).toBe(false);
  act(() => result.current.bringBack());
  expect(result.current.isShown).toBe(true);
});
