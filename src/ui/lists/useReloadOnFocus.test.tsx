import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { session } from '../../core/session/session';
import { PageInView } from '../useInView';
import { useReloadOnFocus } from './useReloadOnFocus';

const refresh = vi.fn();
let isInView = true;
const wrapper = ({ children }: { children: ReactNode }) => (
  <PageInView value={isInView}>{children}</PageInView>
);
let redraw = () => {};
const show = (isShown: boolean) =>
  act(async () => {
    isInView = isShown;
    redraw();
  });
const connect = (isOnline: boolean) => act(async () => session.setOnlineStatus(isOnline));

beforeEach(() => {
  isInView = true;
  refresh.mockReset();
  redraw = renderHook(() => useReloadOnFocus(() => refresh()), { wrapper }).rerender;
});
afterEach(() => session.setOnlineStatus(true));

it('reloads, after a return without a connection, as soon as there is one', async () => {
  await connect(false);
  await connect(true);
  expect(refresh).not.toHaveBeenCalled();

  await show(false);
  await connect(false);
  await show(true);
  expect(refresh).not.toHaveBeenCalled();
  await connect(true);
  expect(refresh).toHaveBeenCalledTimes(1);
  await connect(false);
  await connect(true);
  expect(refresh).toHaveBeenCalledTimes(1);
});

it.each([
  ['has failed', async () => false],
  ['is still without a reply', () => new Promise(() => {})],
])('reloads again after a lost connection if the reload %s, but not at each drawing', async (_, reload) => {
  refresh.mockImplementationOnce(reload).mockResolvedValue(true);
  await show(false);
  await show(true);
  await show(true);
  expect(refresh).toHaveBeenCalledTimes(1);
  await connect(false);
  await connect(true);
  expect(refresh).toHaveBeenCalledTimes(2);
  await connect(false);
  await connect(true);
  expect(refresh).toHaveBeenCalledTimes(2);
});

it('reloads again if the newest reload has failed, whatever the one that it has cancelled resolves with', async () => {
  const ends: ((hasReply: boolean) => void)[] = [];
  refresh.mockImplementation(() => new Promise((resolve) => ends.push(resolve)));
  await show(false);
  await show(true);
  await connect(false);
  await connect(true);
  expect(refresh).toHaveBeenCalledTimes(2);
  for (const [index, hasReply] of [true, false].entries()) await act(async () => ends[index](hasReply));
  await connect(false);
  await connect(true);
  expect(refresh).toHaveBeenCalledTimes(3);
});
