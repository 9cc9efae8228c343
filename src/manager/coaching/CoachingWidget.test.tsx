import { act, render, screen } from '@testing-library/react';
import { test } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { CoachingWidget } from './CoachingWidget';

const server = fakeServer({ metricsMicroServiceAPIUrl: 'https://metrics.test/' });

test('counts the people to coach again after a long absence', async () => {
  signInWith({});
  server.answer('GetMetricsSummaryCountForUser', 12);
  server.answer('GetMetricsSummaryForUser', { count: 12 });
  render(<CoachingWidget navigation={fakeNavigation({})} />);
  await screen.findByText(/12/);
  server.answer('GetMetricsSummaryForUser', { count: 7 });
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await screen.findByText(/7/);
});
