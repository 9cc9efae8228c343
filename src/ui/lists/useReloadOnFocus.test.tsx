import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, expect, it, vi } from 'vitest';
import { session } from '../../core/session/session';
import { PageInView } from '../useInView';
import { useReloadOnFocus } from './useReloadOnFocus';

afterEach(() => session.setOnlineStatus(true));

it('reloads, after a return without a connection, as soon as there is one', () => {
  let isInView = true;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <PageInView value={isInView}>{children}</PageInView>
  );
  const refresh = vi.fn();
  const { rerender } = renderHook(() => useReloadOnFocus(refresh), { wrapper });
  const show = (isShown: boolean) => {
    isInView = isShown;
    rerender();
  };
  const connect = (isOnline: boolean) => act(() => session.setOnlineStatus(isOnline));
  connect(false);
  connect(true);
  expect(refresh).not.toHaveBeenCalled();

  show(false);
  connect(false);
  show(true);
  expect(refresh).not.toHaveBeenCalled();
  connect(true);
  expect(refresh).toHaveBeenCalledTimes(1);
  connect(false);
  connect(true);
  expect(refresh).toHaveBeenCalledTimes(1);
});
