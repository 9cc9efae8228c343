import { act, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { provideNotices, type SnackbarNotice } from '../../core/notices';
import { session } from '../../core/session/session';
import { Snackbar } from '../dialogs/Snackbar';
import { LoadingState } from './LoadingState';
import { queryClient } from './queryClient';
import { useLoad } from './useLoad';

afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
  provideNotices(null);
});

/** Requests that are answered by hand, in any order. */
function createServer<Data>() {
  const waiting: { question: unknown; resolve: (data: Data) => void; reject: (error: unknown) => void }[] =
    [];
  return {
    waiting,
    ask: (question?: unknown) =>
      new Promise<Data>((resolve, reject) => waiting.push({ question, resolve, reject })),
  };
}

it('drops the reply to an older key', async () => {
  const server = createServer<string[]>();
  const { result, rerender } = renderHook(
    ({ text }) => useLoad({ key: ['search', text], load: () => server.ask(text) }),
    { initialProps: { text: 'a' } },
  );
  rerender({ text: 'ab' });
  await act(async () => server.waiting[1].resolve(['new']));
  await act(async () => server.waiting[0].resolve(['old']));
  await waitFor(() => expect(result.current.data).toEqual(['new']));
});

it.each([
  [['row'], LoadingState.FETCHED_AND_AVAILABLE],
  [[], LoadingState.FETCHED_BUT_EMPTY],
  [undefined, LoadingState.FETCHED_BUT_EMPTY],
])('an answer of %j ends in loading state %i', async (answer, state) => {
  const { result } = renderHook(() => useLoad<unknown>({ key: ['state'], load: async () => answer }));
  expect(result.current.loadingState).toBe(LoadingState.FETCHING);
  await waitFor(() => expect(result.current.loadingState).toBe(state));
});

it('offline, a missing answer counts as a failure, and a retry loads the data', async () => {
  const online = vi.spyOn(session, 'getOnlineStatus').mockReturnValue(false);
  const load = vi.fn().mockResolvedValueOnce(null).mockResolvedValue(['row']);
  const { result } = renderHook(() => useLoad({ key: ['offline'], load }));
  await waitFor(() => expect(result.current.loadingState).toBe(LoadingState.OFFLINE_NOT_AVAILABLE));
  online.mockReturnValue(true);
  await act(() => result.current.retry());
  await waitFor(() => expect(result.current.loadingState).toBe(LoadingState.FETCHED_AND_AVAILABLE));
});

it.each([
  ['fails', 500, false],
  ['is refused for good', 403, true],
])('keeps the data when a refresh %s (status %i), and shows a notice', async (_, status, isSettled) => {
  const said: SnackbarNotice[] = [];
  provideNotices({ showAlert: () => undefined, showSnackbar: (notice) => said.push(notice) });
  const load = vi.fn().mockResolvedValueOnce(['row']).mockRejectedValue({ status });
  const { result } = renderHook(() => useLoad({ key: ['refresh', status], load }));
  await waitFor(() => expect(result.current.data).toEqual(['row']));
  expect(await act(() => result.current.refresh())).toBe(isSettled);
  expect(result.current).toMatchObject({ data: ['row'], isRefreshing: false });
  expect(said.map(({ text }) => text)).toEqual(['Sorry, this couldn’t be loaded.']);
});

it('shows one notice for all lists whose refresh fails, and cuts none short that is already shown', async () => {
  vi.useFakeTimers();
  provideNotices({ showAlert: () => undefined, showSnackbar: Snackbar.show });
  const load = vi.fn().mockResolvedValueOnce(['a']).mockResolvedValueOnce(['b']).mockRejectedValue({});
  const lists = ['a', 'b'].map((name) => renderHook(() => useLoad({ key: [name], load })));
  const shownAfter = async (milliseconds: number) => {
    await act(() => vi.advanceTimersByTimeAsync(milliseconds));
    return ['Not sent', 'Sorry, this couldn’t be loaded.'].filter(Snackbar.isShown);
  };
  expect(await shownAfter(100)).toEqual([]);
  Snackbar.show({ text: 'Not sent' });
  for (const { result } of lists) void result.current.refresh();
  expect(await shownAfter(2000)).toEqual(['Not sent']);
  expect(await shownAfter(1000)).toEqual(['Sorry, this couldn’t be loaded.']);
  expect(await shownAfter(2500)).toEqual([]);
});

it('asks anew when a refresh comes during the first load', async () => {
  const server = createServer<string[]>();
  const { result } = renderHook(() => useLoad({ key: ['early'], load: () => server.ask() }));
  await act(async () => void result.current.refresh());
  expect(server.waiting).toHaveLength(2);
  await act(async () => server.waiting[0].resolve(['before the change']));
  expect(result.current.loadingState).toBe(LoadingState.FETCHING);
  await act(async () => server.waiting[1].resolve(['after the change']));
  await waitFor(() => expect(result.current.data).toEqual(['after the change']));
});

it('sends nothing for a refresh while nothing should be loaded', async () => {
  const load = vi.fn().mockResolvedValue(['row']);
  const { result, rerender } = renderHook(
    ({ isEnabled }) => useLoad({ key: ['disabled'], load, isEnabled }),
    { initialProps: { isEnabled: false } },
  );
  expect(await act(() => result.current.refresh())).toBe(true);
  expect(load).not.toHaveBeenCalled();
  rerender({ isEnabled: true });
  await waitFor(() => expect(result.current.data).toEqual(['row']));
  await act(() => result.current.refresh());
  expect(load).toHaveBeenCalledTimes(2);
});

it('asks again when somebody leaves a screen that hangs and comes back, but not after a moment', async () => {
  const server = createServer<string[]>();
  const open = (isEnabled = true) =>
    renderHook(() => useLoad({ key: ['hanging'], load: () => server.ask(), isEnabled }));
  open().unmount();
  open().unmount();
  expect(server.waiting).toHaveLength(1);

  const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 20_000);
  open(false).unmount();
  open().unmount();
  const { result } = open();
  expect(server.waiting).toHaveLength(2);
  await act(async () => server.waiting[0].resolve(['late']));
  expect(result.current.loadingState).toBe(LoadingState.FETCHING);
  await act(async () => server.waiting[1].resolve(['row']));
  await waitFor(() => expect(result.current.data).toEqual(['row']));
  expect(queryClient.isFetching()).toBe(0);
  later.mockRestore();
});

it('opens a slow page even for people who go back and open it again every few seconds', async () => {
  const server = createServer<string[]>();
  const clock = vi.spyOn(performance, 'now').mockReturnValue(0);
  const open = () => renderHook(() => useLoad({ key: ['slow'], load: () => server.ask() }));
  for (const seconds of [0, 12, 24]) {
    clock.mockReturnValue(seconds * 1000);
    open().unmount();
  }
  expect(server.waiting).toHaveLength(2);
  const { result } = open();
  await act(async () => server.waiting[1].resolve(['row']));
  clock.mockRestore();
  await waitFor(() => expect(result.current.data).toEqual(['row']));
});

it('ends a refresh that hangs although the clock is put back before somebody comes back to its screen', async () => {
  const server = createServer<string[]>();
  const open = () => renderHook(() => useLoad({ key: ['refreshed'], load: () => server.ask() }));
  const { result: first, unmount } = open();
  await act(async () => server.waiting[0].resolve(['row']));
  await waitFor(() => expect(first.current.data).toEqual(['row']));
  await act(async () => void first.current.refresh());
  unmount();

  const clocks = [
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() - 3_600_000),
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 20_000),
  ];
  const { result } = open();
  await act(async () => server.waiting[1].resolve(['newer']));
  for (const clock of clocks) clock.mockRestore();
  await waitFor(() => expect(result.current).toMatchObject({ data: ['newer'], isRefreshing: false }));
});
