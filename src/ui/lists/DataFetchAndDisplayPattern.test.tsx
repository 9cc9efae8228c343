import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { session } from '../../core/session/session';
import { DataFetchAndDisplayPattern, LoadingState } from './DataFetchAndDisplayPattern';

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
  const text = screen.getByText('Nothing to show yet');
  fireEvent.mouseDown(text, { clientY: 10, buttons: 1 });
  fireEvent.mouseMove(text, { clientY: 110, buttons: 1 });
  fireEvent.mouseUp(text);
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
