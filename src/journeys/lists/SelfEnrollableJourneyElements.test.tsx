import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { SelfEnrollableJourneyElements } from './SelfEnrollableJourneyElements';

const server = fakeServer({ skillLearningServiceAPIUrl: 'https://learning.test/' });

it.each([
  ['refuses to list', new Response('{}', { status: 403 })],
  ['says nothing about', null],
])('lets learners join a journey although the server %s its elements', async (_, reply) => {
  signInWith({}, { userId: 7 });
  server.answer('sequence', reply);
  server.answer('assignJourneyToUsers', true);
  const journey = { item: { journeyId: 5, journeyName: 'Storms', elementsCount: 2 } };
  const navigation = fakeNavigation({ setParams: () => {} });
  const reloadList = vi.fn();
  AppEvents.bind('refreshSelfEnrollableJourneys', reloadList);
  onTestFinished(() => AppEvents.unbind('refreshSelfEnrollableJourneys', reloadList));
  const { unmount } = render(
    <SelfEnrollableJourneyElements
      navigation={navigation}
      route={{ key: 'r', name: 'r', params: { journey } }}
    />,
  );
  await screen.findByText('Try again');
  fireEvent.click(screen.getByRole('button', { name: 'Enroll now' }));
  fireEvent.click(screen.getByText('Yes, Enroll'));
  expect(await screen.findByText('Enrolled')).toBeTruthy();
  unmount();
  // The server may lag behind: a reloaded list would offer the journey again.
  expect(reloadList).not.toHaveBeenCalled();
});
