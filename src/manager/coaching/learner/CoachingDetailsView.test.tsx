import { act, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { fakeStack } from '../../../../test/fakeStack';
import { signInWith } from '../../../../test/signInWith';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { RouteNames } from '../../../shell/RouteNames';
import { CoachingDetailsView } from './CoachingDetailsView';

const server = fakeServer({ coachingMicroServiceAPIUrl: 'https://coaching.test/' });

it('accepts what the coach changes during a module only once the learner is back to read it', async () => {
  signInWith({}, { userId: 7 });
  const coachingData = { coachingId: 1, coachUserId: 2, coacheeUserId: 7, coachingTextFeedback: 'Well done' };
  const held = { session: { ...coachingData, isCoachingAccepted: true } };
  server.answer('', true);
  server.answer('api/module?', [{ moduleId: 5, name: 'Knots', isComplete: false }]);
  server.answer('getModulesDescription', []);
  server.answer('api/coaching', ({ method, body }) => {
    if (method === 'PUT') Object.assign(held, body);
    return { coachingId: 1, moduleMapping: [{ moduleId: 5 }], ...held };
  });
  const { navigation } = fakeStack('HomeView', RouteNames.COACHING_DETAILS_VIEW);
  render(
    <SafeAreaProvider
      initialMetrics={{
        frame: { x: 0, y: 0, width: 390, height: 844 },
        insets: { top: 0, bottom: 0, left: 0, right: 0 },
      }}
    >
      <CoachingDetailsView
        navigation={navigation}
        route={{ key: '', name: '', params: { coachingData } } as any}
      />
    </SafeAreaProvider>,
  );
  await screen.findByText('Knots');
  act(() => navigation.push('HomeView'));
  held.session = { ...coachingData, coachingTextFeedback: 'Even better', isCoachingAccepted: false };
  act(() => fireRefreshEvents('savedProgress'));
  await screen.findByText('Even better');
  expect(held.session.isCoachingAccepted).toBe(false);
  act(() => navigation.goBack());
  await waitFor(() => expect(held.session.isCoachingAccepted).toBe(true));
  expect(held.session.coachingTextFeedback).toBe('Even better');
});
