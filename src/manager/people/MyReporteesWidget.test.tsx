import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { MyReporteesWidget } from './MyReporteesWidget';

const server = fakeServer({ metricsMicroServiceAPIUrl: 'https://metrics.test/' });

it('counts a module in which the manager has just enrolled somebody, and loads once after a long absence', async () => {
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

  answer(4);
  const count = () => server.lines().filter((line) => line.includes('userReportee')).length;
  const before = count();
  fireRefreshEvents('cameBackAfterLong');
  await screen.findByText('25%');
  expect(count()).toBe(before + 1);
});

it('still shows the chosen group after a notification of new people, and the first one after a coaching', async () => {
  signInWith({}, { userId: 8 });
  const nameOf = (url: string) => (url.includes('managerTypeId=4') ? 'Bo Berg' : 'Ann Lee');
  server.answer('userReportee', ({ url }) => ({ items: [{ userId: 1, userFullName: nameOf(url) }] }));
  const types = ['Line manager', 'Mentor'].map((managerTypeName, index) => ({
    managerTypeId: 3 + index,
    managerTypeName,
  }));
  server.answer('getManagerTypeDefinitions', types);
  render(<MyReporteesWidget navigation={fakeNavigation()} />);
  fireEvent.click(await screen.findByText('Line manager'));
  fireEvent.click(await screen.findByText('Mentor'));
  await screen.findAllByText('Bo Berg');
  await act(async () => fireRefreshEvents('changedReportees'));
  expect(screen.queryAllByText('Bo Berg')).not.toEqual([]);
  await act(async () => fireRefreshEvents('coached'));
  await screen.findAllByText('Ann Lee');
});

it('doesn’t round a KPI result that is a grade', async () => {
  signInWith({}, { userId: 9 });
  const result = { kpiScore: null, kpiQualitativeScore: '3.0', kpiMetricName: 'Service' };
  server.answer('userReportee', {
    items: [{ userId: 1, userFullName: 'Ann Lee', ...result }],
    totalCount: 6,
  });
  server.answer('getManagerTypeDefinitions', [{ managerTypeId: 3, managerTypeName: 'Line manager' }]);
  render(<MyReporteesWidget navigation={fakeNavigation()} />);
  await screen.findByText('3.0');
});
