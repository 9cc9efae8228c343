import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { fakeStack } from '../../../../test/fakeStack';
import { signInWith } from '../../../../test/signInWith';
import { AppEvents } from '../../../core/events/AppEvents';
import { session } from '../../../core/session/session';
import { deviceInfo } from '../../../platform/device';
import { RouteNames } from '../../../shell/RouteNames';
import { CoachingDetailsView } from './CoachingDetailsView';
import { CoachingListView } from './CoachingListView';

const server = fakeServer({ coachingMicroServiceAPIUrl: 'https://coaching.test/' });
const frame = { x: 0, y: 0, width: 390, height: 844 };
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

const coaching = (coachingId: number, coachUserName: string, more = {}) => ({
  coachingId,
  coachUserName,
  coachUserId: 2,
  coacheeUserId: 7,
  coachingStrength: '',
  coachingOpportunity: '',
  coachingTextFeedback: `${coachUserName} says hello`,
  isCoachingAccepted: false,
  isCompleted: false,
  ...more,
});

beforeEach(() => signInWith({}, { userId: 7 }));

const press = async (name: RegExp) => fireEvent.click(await screen.findByRole('button', { name }));

function show(list: ReturnType<typeof coaching>[]) {
  server.answer('', true);
  server.answer('getAll', list);
  server.answer('getCoachingReasons', []);
  for (const session of list) {
    server.answer(`coachingId=${session.coachingId}`, { coachingId: session.coachingId, session });
  }
  const stack = fakeStack('HomeView', RouteNames.COACHING_LIST_VIEW);
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame }}>
      <CoachingListView navigation={stack.navigation} route={{ key: '', name: '' } as any} />
    </SafeAreaProvider>,
  );
  return stack;
}

test('a coaching by skills is accepted in a pop-up, and does not close that of another coaching', async () => {
  const [jonas, sofia] = [coaching(1, 'Jonas'), coaching(2, 'Sofia')];
  const { open } = show([jonas, sofia, coaching(3, 'Aino', { isCoachingAccepted: true })]);
  await press(/^Begin now: Jonas/);
  await screen.findByText('Jonas says hello');
  const settle = server.hold('mapSpecificSkillsToUser');
  fireEvent.click(screen.getByTestId('coaching-accept'));
  fireEvent.click(screen.getAllByRole('button', { name: 'Close' }).at(-1)!);
  await waitFor(() => expect(screen.queryByText('Jonas says hello')).toBeNull());

  await press(/^Begin now: Sofia/);
  await screen.findByText('Sofia says hello');
  jonas.isCoachingAccepted = true;
  await settle(true);
  await screen.findByRole('button', { name: /^Continue: Jonas/, hidden: true });
  expect(screen.getByText('Sofia says hello')).toBeTruthy();

  expect(open()).toHaveLength(2);
  fireEvent.click(screen.getByRole('button', { name: /^Continue: Aino/, hidden: true }));
  expect(open().at(-1)).toBe(RouteNames.COACHING_DETAILS_VIEW);
});

test.each([
  [400, RouteNames.COACHING_DETAILS_VIEW],
  [500, 'the box once more'],
])('nobody is locked in by a coaching that cannot be accepted; %i leads to %s', async (status, next) => {
  signInWith({ 42: { kpiConfiguration: { noOfTimesLearnerSkipCoaching: 0 } } }, { userId: 7 });
  const { open } = show([coaching(1, 'Jonas')]);
  server.refuse('mapSpecificSkillsToUser', status);
  await press(/^Begin now: Jonas/);
  fireEvent.click(await screen.findByTestId('coaching-accept'));
  await waitFor(() => expect(screen.queryByText('Jonas says hello')).toBeNull());
  const isHeld = screen.getByTestId('coaching-proceed').getAttribute('aria-disabled') === 'true';
  await press(/^Begin now: Jonas/);
  if (status === 400) expect(open().at(-1)).toBe(next);
  else {
    expect(isHeld).toBe(false);
    await screen.findByTestId('coaching-accept');
  }
});

test('a coaching completed on its own page no longer locks the learner in', async () => {
  signInWith({ 42: { kpiConfiguration: { noOfTimesLearnerSkipCoaching: 0 } } }, { userId: 7 });
  const jonas = coaching(1, 'Jonas', { isCoachingAccepted: true });
  const { navigation } = show([jonas]);
  await press(/^Continue: Jonas/);
  jonas.isCompleted = true;
  act(() => navigation.popTo(RouteNames.COACHING_LIST_VIEW));
  await screen.findByRole('button', { name: /^Completed: Jonas/ });
  expect(screen.getByTestId('coaching-proceed').getAttribute('aria-disabled')).not.toBe('true');
});

test('a coaching completed on another device no longer locks the learner in', async () => {
  signInWith({ 42: { kpiConfiguration: { noOfTimesLearnerSkipCoaching: 0 } } }, { userId: 7 });
  const jonas = coaching(1, 'Jonas', { isCoachingAccepted: true });
  show([jonas]);
  await screen.findByRole('button', { name: /^Continue: Jonas/ });
  jonas.isCompleted = true;
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
  await screen.findByRole('button', { name: /^Completed: Jonas/ });
  expect(screen.getByTestId('coaching-proceed').getAttribute('aria-disabled')).not.toBe('true');
});

test('a completed coaching stays in the list when somebody looks at another app for a moment', async () => {
  const jonas = coaching(1, 'Jonas', { isCompleted: true, hasViewed: false });
  show([jonas, coaching(2, 'Sofia')]);
  server.answer('updateisseen', () => Boolean(Object.assign(jonas, { hasViewed: true })));
  await screen.findByRole('button', { name: /^Completed: Jonas/ });
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
  await act(() => new Promise<void>((resolve) => setTimeout(resolve, 50)));
  expect(screen.getByRole('button', { name: /^Completed: Jonas/ })).toBeTruthy();
});

test('a completed coaching stays in the list that a tapped notification brings people back to', async () => {
  const jonas = coaching(1, 'Jonas', { isCompleted: true, hasViewed: false });
  const look = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
  look.mockRestore();
  document.dispatchEvent(new Event('visibilitychange'));
  vi.useFakeTimers({ shouldAdvanceTime: true });
  deviceInfo.isBrowser = false;
  show([jonas, coaching(2, 'Sofia')]);
  server.answer('updateisseen', () => Boolean(Object.assign(jonas, { hasViewed: true })));
  await screen.findByRole('button', { name: /^Completed: Jonas/ });
  await act(() => vi.advanceTimersByTimeAsync(5000));
  deviceInfo.isBrowser = true;
  vi.useRealTimers();
  expect(screen.getByRole('button', { name: /^Completed: Jonas/ })).toBeTruthy();
});

test('a coaching completed on its own page still shows as completed after the app was away meanwhile', async () => {
  const jonas = coaching(1, 'Jonas', { isCoachingAccepted: true, hasViewed: false });
  const { navigation } = show([jonas, coaching(2, 'Sofia')]);
  server.answer('updateisseen', () => Boolean(Object.assign(jonas, { hasViewed: true })));
  await press(/^Continue: Jonas/);
  jonas.isCompleted = true;
  const settle = () => act(() => new Promise<void>((resolve) => setTimeout(resolve, 50)));
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
  await settle();
  act(() => navigation.popTo(RouteNames.COACHING_LIST_VIEW));
  await settle();
  expect(await screen.findByRole('button', { name: /^Completed: Jonas/ })).toBeTruthy();
});

test('coming back offline is no failed try, and the list loads as soon as there is a connection', async () => {
  const jonas = coaching(1, 'Jonas', { isCoachingAccepted: true });
  const { navigation } = show([jonas]);
  await press(/^Continue: Jonas/);
  server.refuse('');
  session.setOnlineStatus(false);
  await act(async () => navigation.popTo(RouteNames.COACHING_LIST_VIEW));
  expect(server.showSnackbar).not.toHaveBeenCalled();

  server.answer('getAll', [{ ...jonas, isCompleted: true }]);
  act(() => session.setOnlineStatus(true));
  await screen.findByRole('button', { name: /^Completed: Jonas/ });
});

test('a coaching whose modules cannot be loaded does not lock the learner in', async () => {
  signInWith({ 42: { kpiConfiguration: { noOfTimesLearnerSkipCoaching: 0 } } }, { userId: 7 });
  const { params } = show([coaching(1, 'Jonas', { isCoachingAccepted: true })]);
  const isHeld = () => screen.getByTestId('coaching-proceed').getAttribute('aria-disabled') === 'true';
  await press(/^Continue: Jonas/);
  const { onRead } = params();
  expect(isHeld()).toBe(true);
  act(() => onRead(false));
  expect(isHeld()).toBe(false);
  act(() => onRead(true));
  expect(isHeld()).toBe(true);
});

test('a coaching whose pop-up cannot load it does not lock the learner in', async () => {
  signInWith({ 42: { kpiConfiguration: { noOfTimesLearnerSkipCoaching: 0 } } }, { userId: 7 });
  show([coaching(1, 'Jonas')]);
  const isHeld = () => screen.getByTestId('coaching-proceed').getAttribute('aria-disabled') === 'true';
  server.refuse('coachingId=1');
  await press(/^Begin now: Jonas/);
  expect(isHeld()).toBe(true);
  await waitFor(() => expect(isHeld()).toBe(false));
});

test('modules that cannot be completed now hold nobody who has opened each of them', async () => {
  signInWith({ 42: { kpiConfiguration: { noOfTimesLearnerSkipCoaching: 0 } } }, { userId: 7 });
  const held = [1, 2].map((id) => coaching(id, `Coach ${id}`, { isCoachingAccepted: true }));
  const { params, navigation } = show(held);
  const info = { moduleType: 1, isComplete: false, isEnrolledAlready: true };
  for (const session of held) {
    server.answer(`coachingId=${session.coachingId}`, {
      coachingId: session.coachingId,
      session,
      moduleMapping: [3, 4, 5].map((number) => ({ moduleId: session.coachingId * 10 + number })),
    });
  }
  server.answer('getModulesDescription', []);
  server.answer('api/module?', ({ url }) =>
    new URL(url).searchParams.getAll('moduleIds').map((moduleId) => ({
      ...info,
      moduleId: Number(moduleId),
      name: `Module ${moduleId}`,
      // At 100 %, a module's card can't be pressed, even if the server still shows the module as open.
      completionPercentage: moduleId.endsWith('5') ? 100 : 0,
    })),
  );
  const proceed = () => screen.getAllByTestId('coaching-proceed')[0];
  const isHeld = () => proceed().getAttribute('aria-disabled') === 'true';
  const openDetails = async (coach: number) => {
    await press(new RegExp(`^Continue: Coach ${coach}`));
    const { unmount } = render(
      <SafeAreaProvider initialMetrics={{ insets, frame }}>
        <CoachingDetailsView navigation={navigation} route={{ key: '', name: '', params: params() } as any} />
      </SafeAreaProvider>,
    );
    await screen.findByText(`Module ${coach}3`);
    return () => {
      unmount();
      act(() => navigation.popTo(RouteNames.COACHING_LIST_VIEW));
    };
  };

  let leave = await openDetails(1);
  await press(/^Start learning: Module 13/);
  await press(/^Start learning: Module 14/);
  leave();
  expect(isHeld()).toBe(true);
  expect(screen.getByText(/^Please complete all coaching/)).toBeTruthy();

  leave = await openDetails(2);
  await press(/^Start learning: Module 23/);
  expect(isHeld()).toBe(true);
  await press(/^Start learning: Module 24/);
  expect(isHeld()).toBe(false);
  leave();
  leave = await openDetails(1);
  expect(isHeld()).toBe(false);
});

test('a module completed offline does not make its open coaching report a failure', async () => {
  signInWith({}, { userId: 7, allowOffline: () => true });
  const coachingData = coaching(1, 'Jonas', { isCoachingAccepted: true });
  const { navigation } = show([coachingData]);
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame }}>
      <CoachingDetailsView
        navigation={navigation}
        route={{ key: '', name: '', params: { coachingData } } as any}
      />
    </SafeAreaProvider>,
  );
  await screen.findByText('Jonas says hello');
  await waitFor(() => expect(screen.getAllByTestId('coaching-proceed')).toHaveLength(2));
  server.refuse('');
  session.setOnlineStatus(false);
  await act(async () => AppEvents.fire('moduleCompleted', 5));
  await act(() => new Promise<void>((resolve) => setTimeout(resolve, 50)));
  expect(server.showSnackbar).not.toHaveBeenCalled();
});
