import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { session } from '../../core/session/session';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { Journey } from '../Journey';
import { StandardJourneyListView } from './StandardJourneyListView';

vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useIsFocused: () => true,
}));

const server = fakeServer({ skillLearningServiceAPIUrl: 'https://skills.test/' });

it('loads anew after a change, but not offline, where that would only bring a second notice', async () => {
  signInWith({}, { userId: 7 });
  server.answer('learningItems', { learningItems: [], completedPercentage: 10 });
  const journey = new Journey({ journeyId: 3, name: 'Sailing' });
  render(<StandardJourneyListView journey={journey} navigation={fakeNavigation()} />);
  await screen.findByText('10% Completed');
  server.answer('learningItems', { learningItems: [], completedPercentage: 20 });
  act(() => fireRefreshEvents('enrolled'));
  await screen.findByText('20% Completed');

  act(() => session.setOnlineStatus(false));
  server.isOffline = true;
  act(() => fireRefreshEvents('enrolled'));
  await act(() => new Promise<void>((resolve) => setTimeout(resolve, 50)));
  expect(server.showSnackbar).not.toHaveBeenCalled();
});

it('reloads what shows the journey if no reply says whether the learner has left', async () => {
  signInWith({}, { userId: 7 });
  server.answer('learningItems', { learningItems: [], enrollmentType: 2 });
  server.answer('unAssignJourneyToUser', () => Promise.reject(new TypeError('Failed to fetch')));
  const reload = vi.fn();
  AppEvents.bind('refreshStandardJourney', reload);
  const journey = new Journey({ journeyId: 3, name: 'Sailing', enrollmentType: 2 });
  render(<StandardJourneyListView journey={journey} navigation={fakeNavigation()} />);
  fireEvent.click(await screen.findByText('Unenroll'));
  fireEvent.click(await screen.findByText('Yes, Unenroll'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  AppEvents.unbind('refreshStandardJourney', reload);
  expect(reload).toHaveBeenCalledTimes(1);
});
