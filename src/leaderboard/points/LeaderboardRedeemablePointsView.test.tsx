import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { appState } from '../../platform/appState';
import { links } from '../../platform/links';
import { LeaderboardRedeemablePointsView } from './LeaderboardRedeemablePointsView';

const server = fakeServer();

it('reloads the points when the learner comes back from the page that exchanges them', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  signInWith({});
  server.answer('', { url: { redirectUrl: 'https://gifts.test/' } });
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  const listeners = new Set<(state: string) => void>();
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  });
  const onBack = vi.fn();
  render(
    <LeaderboardRedeemablePointsView
      availablePoints={50}
      redeemedPoints={0}
      conversionFactor={1}
      onBack={onBack}
    />,
  );
  const turn = (state: string) =>
    act(() => {
      for (const tell of listeners) tell(state);
    });
  fireEvent.click(screen.getByTestId('leaderboard-redeem'));
  await act(() => vi.advanceTimersByTimeAsync(2000));
  expect(open).toHaveBeenCalledWith('https://gifts.test/');
  turn('background');
  expect(onBack).not.toHaveBeenCalled();
  turn('active');
  turn('active');
  expect(onBack).toHaveBeenCalledTimes(1);
});
