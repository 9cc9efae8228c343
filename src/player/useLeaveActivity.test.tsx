import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { useLeaveActivity } from './useLeaveActivity';

/**
 * A navigation stack where `show(false)` covers this screen with another one, and `show(true)` uncovers it.
 */
function stack() {
  let isFocused = true;
  const listeners = new Set<() => void>();
  const navigation: any = {
    isFocused: () => isFocused,
    addListener: (_: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  return {
    wrapper: ({ children }: { children: ReactNode }) => (
      <NavigationContext.Provider value={navigation}>{children}</NavigationContext.Provider>
    ),
    show: (isShown: boolean) =>
      act(async () => {
        isFocused = isShown;
        for (const listener of listeners) listener();
      }),
  };
}

it('calls `onLeft` only once its own screen is in front again, and only once', async () => {
  const { wrapper, show } = stack();
  const { result } = renderHook(useLeaveActivity, { wrapper });
  let endSave = () => {};
  const stopTracking = () =>
    new Promise<void>((resolve) => {
      endSave = resolve;
    });
  result.current.hold({ stopTracking } as any);
  const onLeft = vi.fn();
  act(() => result.current.leave(onLeft));

  await show(false);
  await show(true);
  act(() => result.current.leave(onLeft));
  await show(false);
  await act(async () => endSave());
  expect(onLeft).not.toHaveBeenCalled();
  await show(true);
  expect(onLeft.mock.calls).toEqual([[true]]);

  // `onLeft` had opened another screen, and the learner comes back from there.
  await show(false);
  await show(true);
  expect(result.current.isLeaving).toBe(false);
});
