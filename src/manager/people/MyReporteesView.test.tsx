import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { MyReporteesView } from './MyReporteesView';

const server = fakeServer({ metricsMicroServiceAPIUrl: 'https://metrics.test/' });
const region = { fieldId: 4, fieldName: 'Region', fieldType: 'List', allowedValues: [] };

it('loads the filters, too, when a failed load is tried again, clears the search after a coaching, and follows when the app was long away', async () => {
  signInWith(
    {},
    {
      userId: 7,
      getLeaderboardConfiguration: () => ({ leaderboardFields: [{ fieldId: 4, displayed: true }] }),
    },
  );
  server.answer('getUserDefinedFieldsbyIds', [region]);
  server.refuse('GetMetricsSummaryForUser');
  const navigation = fakeNavigation({ setParams: vi.fn() });
  render(<MyReporteesView navigation={navigation} route={{ key: 'a', name: 'a', params: {} }} />);
  const again = await screen.findByText('Try again');
  server.answer('GetMetricsSummaryForUser', ({ path }: { path: string }) => ({
    summaryItems: path.includes('skipCount=0') ? [{ userId: 1, firstName: 'Ann' }] : [],
    userDefinedFieldValues: [{ region: 'North' }],
    userDefinedFieldAllowedValues: [{ field_Id: 4, filteredValues: [] }],
  }));
  fireEvent.click(again);
  await screen.findByText('Filter');
  await screen.findByText('North');

  const field = () => screen.getByTestId('reportee-search') as HTMLInputElement;
  fireEvent.change(field(), { target: { value: 'an' } });
  act(() => AppEvents.fire('userCoached'));
  expect(field().value).toBe('');

  server.answer('GetMetricsSummaryForUser', { summaryItems: [{ userId: 2, firstName: 'Bea' }] });
  act(() => AppEvents.fire('refreshOutdated'));
  await screen.findByText('Bea');
});
