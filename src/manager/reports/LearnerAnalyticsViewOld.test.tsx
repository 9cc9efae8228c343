import { act, render, screen } from '@testing-library/react';
import { test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { LearnerAnalyticsViewOld } from './LearnerAnalyticsViewOld';

const server = fakeServer();

test('the enrolled modules show a change that was made in a class opened from there', async () => {
  signInWith({}, { userId: 7 });
  const named = (name: string) => [{ moduleId: 1, moduleType: 2, name }];
  server.answer('', named('Knots'));
  const navigation = fakeNavigation({ navigate: vi.fn() });
  render(<LearnerAnalyticsViewOld navigation={navigation} route={{ key: '', name: '' }} />);
  await screen.findByText('Knots');
  server.answer('', named('Knots, on Monday'));
  act(() => fireRefreshEvents('changedBatch'));
  await screen.findByText('Knots, on Monday');
});
