import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { type AlertNotice, provideNotices } from '../../core/notices';
import { session } from '../../core/session/session';
import { registerFeatures } from '../registry';
// Loaded beforehand: otherwise, the test could run out of time on a busy computer.
import './LiveSessionControls';
import { LiveSessionOverlay } from './LiveSessionOverlay';
import { isEventRunning } from './liveSessionState';
import * as requests from './requests';

test('a minimised session opens again when the learner agrees or joins again, and its page is notified', async () => {
  registerFeatures([{ overlays: { liveSession: async () => () => <Text>session</Text> } }]);
  vi.spyOn(requests, 'getJoinUrlRequest').mockResolvedValue({ urlInfo: { presentUrl: 'https://a.test' } });
  const alerts: AlertNotice[] = [];
  provideNotices({ showAlert: (alert) => alerts.push(alert), showSnackbar: vi.fn() });
  const told = vi.fn();
  const join = () =>
    act(async () => AppEvents.fire('liveClass:joinQuorbiaSession', { providerSessionId: 's' }));

  const isAskedBeforeLeaving = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  render(<LiveSessionOverlay />);
  expect(isAskedBeforeLeaving()).toBe(false);
  await join();
  AppEvents.bind('liveClass:sendMaximizeQuorbiaMessage', told);
  const isShown = () => screen.getByText('session').checkVisibility();
  act(() => AppEvents.fire('liveClass:minimizeQuorbia', {}));
  expect([isShown(), isEventRunning.get()]).toEqual([false, true]);
  act(() => AppEvents.fire('liveClass:maximizeQuorbia'));
  act(() => alerts[0].buttons?.[0].onPress?.());
  expect(isShown()).toBe(true);
  expect(told).toHaveBeenCalledTimes(1);

  act(() => AppEvents.fire('liveClass:makeRoom'));
  expect(isShown()).toBe(false);
  await join();
  expect(isShown()).toBe(true);
  expect(told).toHaveBeenCalledTimes(2);
  expect(isAskedBeforeLeaving()).toBe(true);
  act(() => AppEvents.fire('liveClass:hideQuorbiaIcon'));
  expect([isAskedBeforeLeaving(), isEventRunning.get()]).toEqual([false, false]);
});

test('another event begins without the microphone of the last one, and a refusal is shown', async () => {
  registerFeatures([{ overlays: { liveSession: async () => () => <Text>session</Text> } }]);
  const request = vi.spyOn(requests, 'getJoinUrlRequest');
  const showSnackbar = vi.fn();
  provideNotices({ showAlert: vi.fn(), showSnackbar });
  const join = async (presentUrl?: string) => {
    request.mockResolvedValueOnce({ urlInfo: { presentUrl } });
    await act(async () => AppEvents.fire('liveClass:joinQuorbiaSession', { providerSessionId: 's' }));
  };
  render(<LiveSessionOverlay />);
  await join('https://a.test');
  const message = { avEnabled: true, micStatus: false };
  act(() => AppEvents.fire('liveClass:onmessage', { type: 'quorbia_joinsession', message }));
  const microphone = () => screen.queryByRole('button', { name: /microphone/i });
  await vi.waitFor(() => expect(microphone()).toBeTruthy());
  await join('https://a.test');
  expect(microphone()).toBeTruthy();
  await join('https://b.test');
  expect(microphone()).toBeNull();

  expect(showSnackbar).not.toHaveBeenCalled();
  await join();
  expect(showSnackbar).toHaveBeenCalledOnce();
  // An alert already reports this.
  request.mockRejectedValueOnce({ status: 503 });
  await act(async () => AppEvents.fire('liveClass:joinQuorbiaSession', { providerSessionId: 's' }));
  expect(showSnackbar).toHaveBeenCalledOnce();
  expect(screen.getByText('session')).toBeTruthy();
});

test('a session whose reply arrives after the logout does not open', async () => {
  registerFeatures([{ overlays: { liveSession: async () => () => <Text>session</Text> } }]);
  let answer = (_: any) => {};
  vi.spyOn(requests, 'getJoinUrlRequest').mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  render(<LiveSessionOverlay />);
  act(() => AppEvents.fire('liveClass:joinQuorbiaSession', { providerSessionId: 's' }));
  act(() => AppEvents.fire('liveClass:hideQuorbiaIcon'));
  await act(async () => answer({ urlInfo: { presentUrl: 'https://a.test' } }));
  expect(screen.queryByText('session')).toBeNull();
});

test('a running session closes when somebody else signs in without a logout before', async () => {
  registerFeatures([{ overlays: { liveSession: async () => () => <Text>session</Text> } }]);
  vi.spyOn(requests, 'getJoinUrlRequest').mockResolvedValue({ urlInfo: { presentUrl: 'https://a.test' } });
  signInWith({}, { userName: 'ann' });
  session.storeUserToken('token');
  render(<LiveSessionOverlay />);
  await act(async () => AppEvents.fire('liveClass:joinQuorbiaSession', { providerSessionId: 's' }));
  session.prepareSignIn();
  act(() => signInWith({}, { userName: 'ann' }));
  expect(screen.getByText('session')).toBeTruthy();
  act(() => signInWith({}, { userName: 'kofi' }));
  expect(screen.queryByText('session')).toBeNull();
});

test('malformed messages from the session’s page break nothing', async () => {
  registerFeatures([{ overlays: { liveSession: async () => () => <Text>session</Text> } }]);
  vi.spyOn(requests, 'getJoinUrlRequest').mockResolvedValue({ urlInfo: { presentUrl: 'https://a.test' } });
  render(<LiveSessionOverlay />);
  await act(async () => AppEvents.fire('liveClass:joinQuorbiaSession', { providerSessionId: 's' }));
  const translate = (conversation: unknown) =>
    act(() => AppEvents.fire('liveClass:setSpeechTranslation', { message: { conversation } }));
  act(() => AppEvents.fire('liveClass:minimizeQuorbia', { message: { isTranslationEnabled: true } }));
  translate([{ displayName: 'Kofi', content: 'Hello' }]);
  await screen.findByText('Kofi');
  translate({ displayName: 'Kofi' });
  expect(screen.queryByText('Kofi')).toBeNull();
  act(() => AppEvents.fire('liveClass:minimizeQuorbia', { message: null }));
  act(() => AppEvents.fire('liveClass:onmessage', { type: 'mic_status', message: null }));
  expect(screen.getByText('session')).toBeTruthy();
});
