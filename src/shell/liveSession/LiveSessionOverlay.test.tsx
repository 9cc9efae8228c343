import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { type AlertNotice, provideNotices } from '../../core/notices';
import { registerFeatures } from '../registry';
import { LiveSessionOverlay } from './LiveSessionOverlay';
import * as requests from './requests';

test('a minimised session comes back when the learner agrees, and its page hears of it', async () => {
  registerFeatures([{ overlays: { liveSession: async () => () => <Text>session</Text> } }]);
  vi.spyOn(requests, 'getJoinUrlRequest').mockResolvedValue({ urlInfo: { presentUrl: 'https://a.test' } });
  const alerts: AlertNotice[] = [];
  provideNotices({ showAlert: (alert) => alerts.push(alert), showSnackbar: vi.fn() });
  const told = vi.fn();
  AppEvents.bind('liveClass:sendMaximizeQuorbiaMessage', told);

  render(<LiveSessionOverlay />);
  await act(async () => AppEvents.fire('liveClass:joinQuorbiaSession', { providerSessionId: 's' }));
  const isShown = () => screen.getByText('session').checkVisibility();
  act(() => AppEvents.fire('liveClass:minimizeQuorbia', {}));
  expect(isShown()).toBe(false);
  act(() => AppEvents.fire('liveClass:maximizeQuorbia'));
  act(() => alerts[0].buttons?.[0].onPress?.());
  expect(isShown()).toBe(true);
  expect(told).toHaveBeenCalledTimes(1);
});

test('a session that comes after the logout stays away', async () => {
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
