import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { fakeStack } from '../../../../test/fakeStack';
import { signInWith } from '../../../../test/signInWith';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { RouteNames } from '../../../shell/RouteNames';
import type { CoachingSession } from '../../CoachingAPIHelper';
import { CoachingDetailsView } from './CoachingDetailsView';

const server = fakeServer({ coachingMicroServiceAPIUrl: 'https://coaching.test/' });

function show(coachingData: CoachingSession) {
  const { navigation } = fakeStack('HomeView', RouteNames.COACHING_DETAILS_VIEW);
  render(
    <SafeAreaProvider
      initialMetrics={{
        frame: { x: 0, y: 0, width: 390, height: 844 },
        insets: { top: 0, bottom: 0, left: 0, right: 0 },
      }}
    >
      <NavigationContext.Provider value={navigation}>
        <CoachingDetailsView
          navigation={navigation}
          route={{ key: '', name: '', params: { coachingData } } as any}
        />
      </NavigationContext.Provider>
    </SafeAreaProvider>,
  );
  return navigation;
}

it.each([
  ['the learner is back', false],
  ['they are back before the reply', true],
])('accepts what the coach changes during a module once %s', async (_, isBackEarly) => {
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
  const navigation = show(coachingData);
  await screen.findByText('Knots');
  act(() => navigation.push('HomeView'));
  held.session = { ...coachingData, coachingTextFeedback: 'Even better', isCoachingAccepted: false };
  const answerLate = server.hold('api/module?');
  server.sent = [];
  act(() => fireRefreshEvents('savedProgress'));
  await waitFor(() => expect(server.lines().join()).toContain('api/module?'));
  if (isBackEarly) act(() => navigation.goBack());
  void answerLate([{ moduleId: 5, name: 'Knots', isComplete: false }]);
  await screen.findByText('Even better');
  if (!isBackEarly) {
    expect(held.session.isCoachingAccepted).toBe(false);
    act(() => navigation.goBack());
  }
  await waitFor(() => expect(held.session.isCoachingAccepted).toBe(true));
  expect(held.session.coachingTextFeedback).toBe('Even better');
});

it('offers a module that the coach adds during another one only after accepting has reset it', async () => {
  signInWith({}, { userId: 7 });
  const coachingData = { coachingId: 3, coachUserId: 2, coacheeUserId: 7, coachingTextFeedback: 'Well done' };
  const held = { session: { ...coachingData, isCoachingAccepted: true }, moduleMapping: [{ moduleId: 5 }] };
  let canAccept = false;
  server.answer('', true);
  server.answer('getModulesDescription', []);
  server.answer('api/module?', [
    { moduleId: 5, name: 'Knots', isComplete: false },
    { moduleId: 6, name: 'Ropes', isComplete: false },
  ]);
  server.answer('api/coaching', ({ method, body }) => {
    if (method === 'PUT' && !canAccept) return new Response('', { status: 500 });
    if (method === 'PUT') Object.assign(held, body);
    return { coachingId: 3, ...held };
  });
  const navigation = show(coachingData);
  await screen.findByText('Knots');
  act(() => navigation.push('HomeView'));
  held.session = { ...coachingData, coachingTextFeedback: 'Ropes, too', isCoachingAccepted: false };
  held.moduleMapping = [{ moduleId: 5 }, { moduleId: 6 }];
  act(() => fireRefreshEvents('savedProgress'));
  await screen.findByText('Ropes, too');
  const areListed = () => ['Knots', 'Ropes'].map((name) => screen.queryByText(name) !== null);
  expect(areListed()).toEqual([false, false]);

  act(() => navigation.goBack());
  const retry = await screen.findByText('Try again');
  expect(areListed()).toEqual([false, false]);
  canAccept = true;
  fireEvent.click(retry);
  await screen.findByText('Ropes');
  expect(areListed()).toEqual([true, true]);
  expect(held.session.isCoachingAccepted).toBe(true);
});

it.each([
  ['the server refuses to accept it', { resetModuleProgress: false }, 1],
  ['it was completed without being accepted', { isCompleted: true }, 0],
])('loads a coaching once, although %s', async (_, session, saves) => {
  signInWith({}, { userId: 7 });
  const coachingData = { coachingId: 2, coachUserId: 2, coacheeUserId: 7 };
  server.answer('', []);
  server.answer('api/coaching', ({ method }) =>
    method === 'PUT'
      ? new Response('', { status: 503 })
      : { coachingId: 2, moduleMapping: [], session: { ...coachingData, ...session } },
  );
  show(coachingData);
  await screen.findByTestId('coaching-proceed');
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  const methods = server.sent.map(({ method }) => method);
  expect(methods).toEqual(['GET', ...Array(saves).fill('PUT')]);
});
