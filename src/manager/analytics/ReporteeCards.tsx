import { type ReactElement, useCallback, useEffect, useEffectEvent, useMemo } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useLatest } from '../../ui/useLatest';
import type { DateRange } from '../timePeriods';
import { AnalyticsList } from './AnalyticsList';
import { ReporteeAnalyticsUserItem } from './ReporteeAnalyticsUserItem';
import { type ReporteeRow, searchRows } from './reporteeRows';
import type { TimeFilter } from './timeFilter';
import type { KpiSummaries } from './useKpiSummaries';

/** Properties that all lists of people share. */
export interface ReporteeListProps {
  navigation: Navigation;
  managerTypeId: number;
  selectedManagerId: number;
  kpis: KpiSummaries;
  canShowOnlyUsersToCoach?: boolean;
  searchText: string;
  onToggleSearch: (isOpen: boolean) => void;
}

interface ReporteeCardsProps extends ReporteeListProps {
  /** Everything else that the report depends on: when it changes, the report is loaded again. */
  question: readonly unknown[];
  loadReport: () => Promise<readonly ReporteeRow[]>;
  /** Called with all rows, not only those that match the search. */
  onRowsChange?: (rows: readonly ReporteeRow[]) => void;
  detailParams?: { timePeriodRange: DateRange; canShowInfoIcon: boolean; canShowArtefacts: boolean };
  /** Passed on when the team of one of these people is opened. */
  timeFilter?: TimeFilter;
  isUdfDrillDown?: boolean;
  header?: ReactElement;
}

const none: readonly ReporteeRow[] = [];

/** Some people have no user name. */
const nameOf = ({ userName, userFullName }: ReporteeRow) => userName || (userFullName ?? '');

/** People as cards, which open their modules, their own teams and their coaching. */
export function ReporteeCards(props: ReporteeCardsProps) {
  const { navigation, managerTypeId, selectedManagerId, kpis, searchText, onToggleSearch, timeFilter } =
    props;
  const { canShowOnlyUsersToCoach = false } = props;
  const summaries = kpis.data;
  // Wait for the KPI results: only they show who can be coached.
  const isWaiting = canShowOnlyUsersToCoach && ApplicationSettingsHelper.canShowMetrics && !summaries;
  const report = useLoad({
    key: ['reportees', selectedManagerId, managerTypeId, ...props.question],
    load: props.loadReport,
    isEnabled: !isWaiting,
  });
  useRefreshEvents(['userCoached'], report.refresh);

  const { data = none } = report;
  const rows = useMemo(
    () =>
      canShowOnlyUsersToCoach ? data.filter(({ userId }) => summaries?.get(userId)?.canBeCoached) : data,
    [data, summaries, canShowOnlyUsersToCoach],
  );
  const shown = useMemo(
    () =>
      searchRows(rows, searchText, ({ userName, userFullName }) => `${userFullName ?? ''} ${userName ?? ''}`),
    [rows, searchText],
  );
  const notify = useEffectEvent((all: readonly ReporteeRow[]) => props.onRowsChange?.(all));
  useEffect(() => notify(rows), [rows]);

  const openReportee = (reporteeItem: ReporteeRow) => {
    const { userId } = reporteeItem;
    navigateToScreen(navigation, RouteNames.REPORTEE_MODULE_DETAILS_VIEW, {
      reporteeName: nameOf(reporteeItem),
      userId,
      kpiMetricSummaryItem: summaries?.get(userId) ?? null,
      reporteeItem,
      managerTypeId,
      ...props.detailParams,
    });
    onToggleSearch(false);
  };
  const openTeam = (reporteeItem: ReporteeRow) => {
    const { userId, user_Id = userId } = reporteeItem;
    navigateToScreen(navigation, RouteNames.REPORTEE_ANALYITCS_VIEW, {
      key: `${RouteNames.REPORTEE_ANALYITCS_VIEW} ${user_Id}`,
      title: `${nameOf(reporteeItem)}${CurrentLanguage.Language.peopleAnalytics.reporteeData}`,
      userId: user_Id,
      managerTypeId,
      peerManagers: shown
        .filter(({ hasReportees }) => hasReportees)
        .map((peer) => ({ userName: nameOf(peer), user_Id: peer.user_Id ?? peer.userId })),
      isDrillDownView: true,
      canShowOnlyUsersToCoach,
      selectedDateType: timeFilter?.dateType,
      selectedTimePeriod: timeFilter?.timePeriod,
      selectedTimePeriodRange: timeFilter?.range,
    });
    onToggleSearch(false);
  };
  // With callbacks that never change, a card re-renders only when its own data does.
  const latest = useLatest({ openReportee, openTeam });
  const onSelectReportee = useCallback((row: ReporteeRow) => latest.current.openReportee(row), []);
  const onViewMyReportees = useCallback((row: ReporteeRow) => latest.current.openTeam(row), []);
  return (
    <AnalyticsList
      {...(isWaiting ? kpis : report)}
      rows={shown}
      searchText={searchText}
      extraData={summaries}
      header={props.header}
      keyExtractor={({ userId }) => String(userId)}
      renderItem={(row) => (
        <ReporteeAnalyticsUserItem
          reporteeItem={row}
          kpiMetricSummaryItem={summaries?.get(row.userId)}
          navigation={navigation}
          onSelectReportee={onSelectReportee}
          onViewMyReportees={onViewMyReportees}
          onToggleSearch={onToggleSearch}
          isUdfDrillDown={props.isUdfDrillDown}
        />
      )}
    />
  );
}
