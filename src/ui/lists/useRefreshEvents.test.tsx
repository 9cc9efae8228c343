import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, expect, it, vi } from 'vitest';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { session } from '../../core/session/session';
import { PageInView } from '../useInView';
import { TabLabelsInView, useRefreshEvents } from './useRefreshEvents';

const refresh = vi.fn();
let isInView = false;
let areLabelsInView: boolean | null = null;
const wrapper = ({ children }: { children: ReactNode }) => (
  <TabLabelsInView value={areLabelsInView}>
    <PageInView value={isInView}>{children}</PageInView>
  </TabLabelsInView>
);
const listen = () =>
  renderHook(() => useRefreshEvents(['refreshTodo', 'refreshCompletedModules'], refresh), { wrapper });
let redraw = () => {};
const setInView = (value: boolean) => {
  isInView = value;
  redraw();
};

afterEach(() => {
  refresh.mockReset();
  isInView = false;
  areLabelsInView = null;
  session.setOnlineStatus(true);
});

it('reloads a hidden list only once, when it comes into view again, however many events there were', () => {
  const { rerender, unmount } = listen();
  act(() => fireRefreshEvents('completedActivity'));
  act(() => fireRefreshEvents('closedModule'));
  expect(refresh).not.toHaveBeenCalled();
  isInView = true;
  rerender();
  expect(refresh).toHaveBeenCalledTimes(1);
  rerender();
  act(() => fireRefreshEvents('coached'));
  expect(refresh).toHaveBeenCalledTimes(1);
  act(() => fireRefreshEvents('closedModule'));
  expect(refresh).toHaveBeenCalledTimes(2);
  unmount();
  act(() => fireRefreshEvents('closedModule'));
  expect(refresh).toHaveBeenCalledTimes(2);
});

it('reloads a hidden tab at once when its label shows a number', () => {
  areLabelsInView = true;
  listen();
  act(() => fireRefreshEvents('closedModule'));
  expect(refresh).toHaveBeenCalledTimes(1);
});

it('reloads a covered list when the screen above closes, without re-rendering each time one opens or closes', async () => {
  isInView = true;
  let isInFront = true;
  const listeners = new Set<() => void>();
  const screen: any = {
    isFocused: () => isInFront,
    addListener: (_: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const move = (toFront: boolean) =>
    act(() => {
      isInFront = toFront;
      for (const listener of [...listeners]) listener();
    });
  let drawings = 0;
  renderHook(
    () => {
      drawings++;
      useRefreshEvents(['refreshTodo'], refresh);
    },
    {
      wrapper: ({ children }) => (
        <NavigationContext value={screen}>{wrapper({ children })}</NavigationContext>
      ),
    },
  );
  move(false);
  move(true);
  expect(drawings).toBe(1);
  move(false);
  act(() => fireRefreshEvents('closedModule'));
  expect(refresh).not.toHaveBeenCalled();
  refresh.mockResolvedValueOnce(false);
  move(true);
  expect(refresh).toHaveBeenCalledTimes(1);
  await act(async () => {});
  for (const isInFrontAgain of [false, true, false, true]) move(isInFrontAgain);
  expect(refresh).toHaveBeenCalledTimes(2);
});

it.each([
  ['the connection is back', () => session.setOnlineStatus(false), () => session.setOnlineStatus(true)],
  ['the list is in view again', () => setInView(false), () => setInView(true)],
])('repeats a reload without a reply once %s, and then no more', async (_, lose, find) => {
  isInView = true;
  ({ rerender: redraw } = listen());
  refresh.mockResolvedValueOnce(false).mockResolvedValue(true);
  await act(async () => fireRefreshEvents('closedModule'));
  expect(refresh).toHaveBeenCalledTimes(1);
  for (const times of [2, 2]) {
    await act(async () => lose());
    await act(async () => find());
    expect(refresh).toHaveBeenCalledTimes(times);
  }
});

it('leaves people in peace while a server keeps failing, until the connection was lost', async () => {
  isInView = true;
  ({ rerender: redraw } = listen());
  refresh.mockResolvedValue(false);
  await act(async () => fireRefreshEvents('closedModule'));
  for (const isInViewAgain of [false, true, false, true]) await act(async () => setInView(isInViewAgain));
  expect(refresh).toHaveBeenCalledTimes(2);
  for (const isOnline of [false, true]) await act(async () => session.setOnlineStatus(isOnline));
  expect(refresh).toHaveBeenCalledTimes(3);
});

it('repeats a reload during which the connection was lost, without waiting for it to fail, and only the newest counts', async () => {
  isInView = true;
  ({ rerender: redraw } = listen());
  const ends: ((hasReply: boolean) => void)[] = [];
  refresh.mockImplementation(() => new Promise((resolve) => ends.push(resolve)));
  await act(async () => fireRefreshEvents('closedModule'));
  await act(async () => session.setOnlineStatus(false));
  await act(async () => session.setOnlineStatus(true));
  expect(refresh).toHaveBeenCalledTimes(2);
  // The first reload was cancelled, and resolves as if its data were new.
  for (const [index, hasReply] of [true, false].entries()) await act(async () => ends[index](hasReply));
  for (const isInViewAgain of [false, true]) await act(async () => setInView(isInViewAgain));
  expect(refresh).toHaveBeenCalledTimes(3);
});

it('waits with the reload until there is a connection', () => {
  isInView = true;
  session.setOnlineStatus(false);
  listen();
  act(() => fireRefreshEvents('closedModule'));
  expect(refresh).not.toHaveBeenCalled();
  act(() => session.setOnlineStatus(true));
  expect(refresh).toHaveBeenCalledTimes(1);
});
