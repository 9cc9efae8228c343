import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { session } from '../../core/session/session';
import { registerFeatures } from '../registry';
import { AppOverlays } from './AppOverlays';

it('closes a notification’s pop-up when the session ends', async () => {
  registerFeatures([{ overlays: { enrolledReportees: async () => () => <Text>44 people</Text> } }]);
  session.storeUserToken('secret');
  render(<AppOverlays />);
  act(() => AppEvents.fire('notification:pushNotificationModalOverlay', { eventData: {}, title: '' } as any));
  await screen.findByText('44 people');
  act(() => session.forgetUserToken());
  expect(screen.queryByText('44 people')).toBeNull();
});
