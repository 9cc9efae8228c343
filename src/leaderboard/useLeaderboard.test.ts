import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { fireRefreshEvents } from '../core/events/refreshEvents';
import { useLeaderboard } from './useLeaderboard';

vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));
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
