import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { fireRefreshEvents } from '../core/events/refreshEvents';
import { session } from '../core/session/session';
import { appState } from '../platform/appState';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { PageInView } from '../ui/useInView';
import { selectPeriod } from './filters';
import { LeaderboardTabItem } from './LeaderboardTabItem';
import { useLeaderboard } from './useLeaderboard';

vi.mock('../shell/useSecureWindow', () => ({ useSecureWindow: () => undefined }));

const server = fakeServer({ analyticsMicroServiceAPIUrl: 'https://analytics.test/' });

it('ranks by the new quarter when the app comes back after the old one has ended', async () => {
  vi.useFakeTimers({ now: new Date('2024-12-31T12:00:00'), toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  signInWith({}, { userId: 5, getLeaderboardConfiguration: () => '' });
  server.answer('', []);
  server.answer('getLeaderboardDetails', { allUsers: [], minYear: 2024 });
  const { result } = renderHook(useLeaderboard);
  await waitFor(() =>
    expect(result.current.dateRange?.value).toMatchObject({ fromYear: 2024, fromMonth: 10 }),
  );
  vi.setSystemTime(new Date('2025-01-02T12:00:00'));
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await waitFor(() =>
    expect(result.current.dateRange?.value).toMatchObject({ fromYear: 2025, fromMonth: 1 }),
  );
  await waitFor(() => expect(server.sent.at(-1)?.path).toContain('fromYear=2025&fromMonth=1'));
});

it('ranks by the new month when an open leaderboard stays in front over the end of the old one', async () => {
  vi.useFakeTimers({ now: new Date('2024-12-31T12:00:00'), toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const comeBack = vi.spyOn(appState, 'subscribe');
  signInWith({}, { userId: 6, getLeaderboardConfiguration: () => '' });
  server.answer('', []);
  server.answer('getLeaderboardDetails', { allUsers: [], minYear: 2024 });
  render(createElement(LeaderboardTabItem, { navigation: fakeNavigation(), route: {} as never }));
  await screen.findByText(/01 Oct/);
  vi.setSystemTime(new Date('2025-01-01T00:00:01'));
  act(() => {
    for (const [listener] of comeBack.mock.calls) listener('active');
  });
  await screen.findByText(/01 Jan/);
  await waitFor(() => expect(server.sent.at(-1)?.path).toContain('fromYear=2025&fromMonth=1'));
});

it('keeps a filtered ranking when people come back to it without a connection, and says nothing', async () => {
  onTestFinished(() => session.setOnlineStatus(true));
  signInWith({}, { userId: 5, getLeaderboardConfiguration: () => '' });
  server.answer('', []);
  server.answer('getLeaderboardDetails', { allUsers: [{ userId: 1 }], minYear: 2024 });
  let isInView = true;
  const wrapper = ({ children }: { children: ReactNode }) =>
    createElement(PageInView, { value: isInView }, children);
  const { result, rerender } = renderHook(useLeaderboard, { wrapper });
  await waitFor(() => expect(result.current.topUsers).toHaveLength(1));
  act(() => result.current.applyFilters(selectPeriod(result.current.categories, 0)));
  await waitFor(() => expect(result.current.topUsers).toHaveLength(1));

  server.isOffline = true;
  act(() => session.setOnlineStatus(false));
  for (const isShown of [false, true]) {
    isInView = isShown;
    rerender();
  }
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(result.current.topUsers).toHaveLength(1);
  expect(server.showSnackbar).not.toHaveBeenCalled();
});

it('keeps the filters and the place of people who come back to a long ranking, until they pull it down', async () => {
  signInWith({}, { userId: 8, getLeaderboardConfiguration: () => '' });
  server.answer('', []);
  let skills = [{ skillId: 3, name: 'Ropes' }];
  server.answer('getSkillsForLearner', () => skills);
  const offsets: number[] = [];
  server.answer('getLeaderboardDetails', ({ url }) => {
    const offset = Number(new URL(url).searchParams.get('offset'));
    offsets.push(offset);
    return {
      allUsers: Array.from({ length: 20 }, (_, index) => ({ userId: offset + index })),
      minYear: 2024,
    };
  });
  let isInView = true;
  const wrapper = ({ children }: { children: ReactNode }) =>
    createElement(PageInView, { value: isInView }, children);
  const { result, rerender } = renderHook(useLeaderboard, { wrapper });
  await waitFor(() => expect(result.current.others).toHaveLength(17));
  const { dateRange: quarter } = result.current;
  act(() => result.current.applyFilters(selectPeriod(result.current.categories, 0)));
  await waitFor(() => expect(result.current.others).toHaveLength(17));
  act(() => result.current.ranking.loadNextPage());
  await waitFor(() => expect(result.current.others).toHaveLength(37));
  const { dateRange: chosen } = result.current;

  skills = [{ skillId: 4, name: 'Knots' }, ...skills];
  fireRefreshEvents('changedSkills');
  for (const isShown of [false, true]) {
    isInView = isShown;
    rerender();
  }
  await waitFor(() => expect(offsets).toEqual([0, 0, 20, 0, 20]));
  await waitFor(() => expect(result.current.ranking.isRefreshing).toBe(false));
  expect(result.current.others).toHaveLength(37);
  expect(result.current.dateRange).toEqual(chosen);
  expect(result.current.categories[0].options.map(({ label }) => label)).toEqual(['Ropes', 'Knots']);

  await act(async () => void result.current.ranking.refresh());
  await waitFor(() => expect(result.current.others).toHaveLength(17));
  expect(result.current.dateRange).toEqual(quarter);
});

it('keeps showing people their own points when a reload for earlier filters ends late', async () => {
  signInWith({}, { userId: 9, getLeaderboardConfiguration: () => '' });
  server.answer('', []);
  const reply = { allUsers: [{ userId: 9 }], currentUserData: { userId: 9 }, minYear: 2024 };
  server.answer('getLeaderboardDetails', reply);
  const { result } = renderHook(useLeaderboard);
  await waitFor(() => expect(result.current.currentUser).toBeDefined());
  const endReload = server.hold('getLeaderboardDetails');
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await waitFor(() => expect(server.sent.filter(({ path }) => path.includes('Details'))).toHaveLength(2));
  server.answer('getLeaderboardDetails', reply);
  act(() => result.current.applyFilters(selectPeriod(result.current.categories, 0)));
  await waitFor(() => expect(result.current.currentUser).toBeDefined());
  await act(async () => {
    await endReload(reply);
    await new Promise((resolve) => setTimeout(resolve, 50));
  });
  expect(result.current.currentUser).toBeDefined();
});

it('keeps the filters that people have chosen since a reload failed, even if the connection comes back', async () => {
  onTestFinished(() => session.setOnlineStatus(true));
  signInWith({}, { userId: 7, getLeaderboardConfiguration: () => '' });
  server.answer('', []);
  server.answer('getLeaderboardDetails', { allUsers: [{ userId: 1 }], minYear: 2024 });
  const { result } = renderHook(useLeaderboard);
  await waitFor(() => expect(result.current.topUsers).toHaveLength(1));
  const takeBack = server.refuse('getLeaderboardDetails', 504);
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalled());
  takeBack();
  act(() => result.current.applyFilters(selectPeriod(result.current.categories, 0)));
  await waitFor(() => expect(result.current.topUsers).toHaveLength(1));
  const { dateRange } = result.current;
  for (const isOnline of [false, true]) await act(async () => session.setOnlineStatus(isOnline));
  expect(result.current.dateRange).toEqual(dateRange);
});
