import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { session } from '../../core/session/session';
import { wasAwaySince } from '../../platform/absence';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { DataFetchAndDisplayPattern, LoadingState } from './DataFetchAndDisplayPattern';

vi.mock('../../platform/absence', () => ({ wasAwaySince: vi.fn(() => false) }));

afterEach(() => {
  vi.restoreAllMocks();
  session.setOnlineStatus(true);
});

const show = (loadingState: any, retry?: () => void) =>
  render(<DataFetchAndDisplayPattern loadingState={loadingState} showData={() => 'the data'} retry={retry} />)
    .container;

it('shows the data only when it is there, and nothing for an unknown state', () => {
  expect(show(LoadingState.FETCHED_AND_AVAILABLE).textContent).toBe('the data');
  expect(show(LoadingState.FETCHED_BUT_EMPTY).textContent).toBe('Nothing to show yet');
  expect(show(null).innerHTML).toBe('');
});

it('an empty view can be pulled down to refresh', () => {
  const refresh = vi.fn();
  render(
    <DataFetchAndDisplayPattern
      loadingState={LoadingState.FETCHED_BUT_EMPTY}
      showData={() => null}
      refresh={refresh}
    />,
  );
  const view = screen.getByText('Nothing to show yet').parentElement!;
  fireEvent.mouseDown(view, { clientY: 10, buttons: 1 });
  fireEvent.mouseMove(view, { clientY: 110, buttons: 1 });
  fireEvent.mouseUp(view);
  expect(refresh).toHaveBeenCalledOnce();
});

it.each([
  [true, /went wrong on our side/],
  [false, /available offline/],
])('says why a load failed (online: %s) and lets people try again', (isOnline, text) => {
  vi.spyOn(session, 'getOnlineStatus').mockReturnValue(isOnline);
  const retry = vi.fn();
  show(LoadingState.OFFLINE_NOT_AVAILABLE, retry);
  expect(screen.getByText(text)).toBeTruthy();
  fireEvent.click(screen.getByText('Try again'));
  expect(retry).toHaveBeenCalledOnce();
});

it('tries again by itself when the connection comes back, once', () => {
  session.setOnlineStatus(false);
  const retry = vi.fn();
  show(LoadingState.OFFLINE_NOT_AVAILABLE, retry);
  expect(retry).not.toHaveBeenCalled();
  act(() => session.setOnlineStatus(true));
  expect(screen.getByText(/went wrong on our side/)).toBeTruthy();
  expect(retry).toHaveBeenCalledOnce();
});

it.each(['background', 'active'])(
  'on phones, tries again once after a load that failed in people’s absence (%s)',
  (state) => {
    vi.useFakeTimers();
    deviceInfo.isBrowser = false;
    vi.mocked(wasAwaySince).mockReturnValue(true);
    vi.spyOn(appState, 'current').mockReturnValue(state);
    let comeBack = () => {};
    vi.spyOn(appState, 'onReturn').mockImplementation((listener) => {
      comeBack = listener;
      return () => undefined;
    });
    const retry = vi.fn();
    show(LoadingState.OFFLINE_NOT_AVAILABLE, retry);
    expect(retry).not.toHaveBeenCalled();
    act(() => comeBack());
    act(() => void vi.advanceTimersByTime(60_000));
    expect(retry).toHaveBeenCalledOnce();
    deviceInfo.isBrowser = true;
    vi.useRealTimers();
  },
);
