import { render, screen } from '@testing-library/react';
import { it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { MyReporteesWidget } from './MyReporteesWidget';

const server = fakeServer({ metricsMicroServiceAPIUrl: 'https://metrics.test/' });

it('counts a module in which the manager has just enrolled somebody', async () => {
  signInWith({}, { userId: 7 });
  const person = { userId: 1, userFullName: 'Ann Lee', completionCount: 1, moduleCount: 1, skillCount: 2 };
  const answer = (moduleCount: number) =>
    server.answer('userReportee', { items: [{ ...person, moduleCount }], totalCount: 6 });
  server.answer('getManagerTypeDefinitions', [{ managerTypeId: 3, managerTypeName: 'Line manager' }]);
  answer(1);
  render(<MyReporteesWidget navigation={fakeNavigation()} />);
  await screen.findByText('100%');
  answer(2);
  fireRefreshEvents('changedSeats');
  await screen.findByText('50%');
});
