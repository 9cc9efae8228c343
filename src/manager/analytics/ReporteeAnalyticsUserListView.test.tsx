import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ReporteeAnalyticsUserListView } from './ReporteeAnalyticsUserListView';
import { startingTimeFilter } from './timeFilter';
import { useKpiSummaries } from './useKpiSummaries';

const server = fakeServer({ metricsMicroServiceAPIUrl: 'https://metrics.test/' });

const person = (userId: number, userName: string, more = {}) => ({
  userId,
  user_Id: userId + 100,
  userName,
  userFullName: userName,
  managerTypeId: 1,
  ...more,
});
const kpi = (userId: number, metricScore: number, isActionTaken = false, managerId = 7) => ({
  userId,
  managerId,
  metricScore,
  isActionTaken,
});

const navigation = fakeNavigation({ navigate: vi.fn(), setParams: vi.fn() });

function People({ managerId = 7, searchText = '', onlyToCoach = false }) {
  const kpis = useKpiSummaries(managerId, 1);
  return (
    <ReporteeAnalyticsUserListView
      navigation={navigation}
      managerTypeId={1}
      selectedManagerId={managerId}
      kpis={kpis}
      canShowOnlyUsersToCoach={onlyToCoach}
      timeFilter={startingTimeFilter()}
      searchText={searchText}
      onToggleSearch={() => {}}
      onRowsChange={() => {}}
    />
  );
}

function signIn() {
  navigation.navigate.mockReset();
  signInWith({}, { userId: 7, getLeaderboardConfiguration: () => null });
  vi.spyOn(ApplicationSettingsHelper, 'canShowMetrics', 'get').mockReturnValue(true);
  vi.spyOn(ApplicationSettingsHelper, 'canShowCoachingModule', 'get').mockReturnValue(true);
}

it('shows matching people of the chosen manager type, and opens their coaching or KPI results', async () => {
  signIn();
  server.answer('getMetricsSummary', { summaryItems: [kpi(1, 12), kpi(2, 0), kpi(3, 0, true)] });
  server.answer('getOrganisationReportByUser', [
    person(1, 'Smith', { hasReportees: true }),
    person(2, 'ASMITH'),
    person(3, 'smithson', { hasReportees: true }),
    person(4, 'Jones', { hasReportees: true }),
    person(5, 'Smithers', { managerTypeId: 2 }),
  ]);
  render(<People searchText="smi" />);
  await waitFor(() => expect(screen.getAllByTestId(/^reportee-/)).toHaveLength(3));
  const opened = (userId: number) => {
    fireEvent.click(screen.getByTestId(`coach-${userId}`));
    return navigation.navigate.mock.lastCall?.[0];
  };
  expect([1, 2, 3].map(opened)).toEqual([
    RouteNames.METRICS_VIEW,
    RouteNames.COACHING_CREATION_VIEW,
    RouteNames.METRICS_VIEW,
  ]);

  fireEvent.click(screen.getByTestId('view-reportees-1'));
  expect(navigation.navigate.mock.lastCall?.[1].peerManagers).toMatchObject([
    { userName: 'Smith' },
    { userName: 'smithson' },
  ]);

  server.answer('getMetricsSummary', { summaryItems: [kpi(1, 12), kpi(2, 0, true), kpi(3, 0, true)] });
  AppEvents.fire('userCoached');
  await waitFor(() => expect(opened(2)).toBe(RouteNames.METRICS_VIEW));
});

it('loads people to coach only once their KPI results are known, and can retry when those fail', async () => {
  signIn();
  server.refuse('getMetricsSummary');
  server.answer('getOrganisationReportByUser', [person(1, 'Smith'), person(2, 'Jones'), person(3, 'Hill')]);
  render(<People managerId={8} onlyToCoach />);
  const again = await screen.findByText('Try again');
  expect(server.lines().filter((line) => line.includes('getOrganisationReportByUser'))).toEqual([]);
  server.answer('getMetricsSummary', { summaryItems: [kpi(1, 12, false, 8), kpi(2, 12, true, 8)] });
  fireEvent.click(again);
  await screen.findByTestId('reportee-1');
  expect(screen.getAllByTestId(/^reportee-/)).toHaveLength(1);
});

it('shows new figures after a long absence, as nothing else on the page reloads them', async () => {
  signIn();
  const answer = (userName: string, score: number) => {
    server.answer('getMetricsSummary', { summaryItems: [kpi(1, score, false, 9)] });
    server.answer('getOrganisationReportByUser', [person(1, userName)]);
  };
  answer('Smith', 12);
  render(<People managerId={9} />);
  await screen.findByText('Smith');
  await screen.findByText(/: 12$/);
  answer('Jones', 15);
  AppEvents.fire('refreshOutdated');
  await screen.findByText('Jones');
  await screen.findByText(/: 15$/);
});
