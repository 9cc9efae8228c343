import { act, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { session } from '../../core/session/session';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { JourneyWidget } from './JourneyWidget';

const server = fakeServer({ skillLearningServiceAPIUrl: 'https://learning.test/' });
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));

it.each([true, false])('hides without journeys only once there are none to join (%s)', async (canJoin) => {
  signInWith({});
  server.answer('api/journeys', []);
  const answer = server.hold('isSelfEnrollableJourneyAvailabe');
  render(<JourneyWidget title="My journeys" navigation={fakeNavigation()} />);
  await settle();
  expect(screen.queryByText('My journeys')).not.toBeNull();
  await answer(canJoin);
  await settle();
  await waitFor(() => expect(screen.queryByText('My journeys') !== null).toBe(canJoin));
});

it('offers to join a journey again once the learner has left their only one', async () => {
  signInWith({});
  server.answer('api/journeys', [{ journeyId: 1, journeyName: 'Night shift', status: 3 }]);
  server.answer('isSelfEnrollableJourneyAvailabe', false);
  render(<JourneyWidget title="My journeys" navigation={fakeNavigation()} />);
  await screen.findByText('Night shift');
  server.answer('api/journeys', []);
  server.answer('isSelfEnrollableJourneyAvailabe', true);
  act(() => fireRefreshEvents('changedJourneys'));
  await screen.findByText('Start a new journey');
});

it('no longer offers journeys once the learner has joined the last one', async () => {
  signInWith({});
  server.answer('api/journeys', [{ journeyId: 1, journeyName: 'Night shift', status: 3 }]);
  server.answer('isSelfEnrollableJourneyAvailabe', true);
  render(<JourneyWidget title="My journeys" navigation={fakeNavigation()} />);
  const offer = await screen.findByText('Explore');
  server.answer('isSelfEnrollableJourneyAvailabe', false);
  act(() => void AppEvents.fire('journey:joined', 2));
  await vi.waitFor(() => expect(offer.isConnected).toBe(false));
});

it('offers journeys once the connection is back if the question whether there are any was lost', async () => {
  queryClient.clear();
  signInWith({});
  server.answer('api/journeys', []);
  const takeBack = server.refuse('isSelfEnrollableJourneyAvailabe');
  render(<JourneyWidget title="My journeys" navigation={fakeNavigation()} />);
  await waitFor(() => expect(screen.queryByText('My journeys')).toBeNull());
  takeBack();
  server.answer('isSelfEnrollableJourneyAvailabe', true);
  act(() => session.setOnlineStatus(false));
  act(() => session.setOnlineStatus(true));
  await screen.findByText('Start a new journey');
});

it('stays hidden when the connection comes back if the server can’t say whether there are any', async () => {
  queryClient.clear();
  signInWith({});
  server.answer('api/journeys', []);
  server.answer('isSelfEnrollableJourneyAvailabe', null);
  render(<JourneyWidget title="My journeys" navigation={fakeNavigation()} />);
  await waitFor(() => expect(screen.queryByText('My journeys')).toBeNull());
  server.hold('isSelfEnrollableJourneyAvailabe');
  for (const isOnline of [false, true]) await act(async () => session.setOnlineStatus(isOnline));
  await settle();
  expect(screen.queryByText('My journeys')).toBeNull();
});
