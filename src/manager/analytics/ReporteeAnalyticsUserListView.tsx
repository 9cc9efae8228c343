import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { useLoad } from '../../ui/lists/useLoad';
import { PeopleAnalyticsAPIHelper, type ReporteeReport } from '../PeopleAnalyticsAPIHelper';
import { PeopleReporteeType } from '../PeopleReporteeType';
import { getCurrentQuarterDateRange, getDateRangeFromKey } from '../timePeriods';
import { AnalyticsList } from './AnalyticsList';
import { ReporteeAnalyticsUserItem } from './ReporteeAnalyticsUserItem';
import type { ReporteeRow } from './reporteeRows';
import type { TimeFilter } from './timeFilter';
import type { KpiSummaries } from './useKpiSummaries';
import { useReporteeList, waitsForKpis } from './useReporteeList';

interface ReporteeAnalyticsUserListViewProps {
  navigation: any;
  managerTypeId: number;
  selectedManagerId: number;
  kpis: KpiSummaries;
  canShowOnlyUsersToCoach: boolean;
  timeFilter: TimeFilter;
  searchText: string;
  onToggleSearch: (isOpen: boolean) => void;
  /** All rows, whatever is searched for. */
  onRowsChange: (rows: readonly ReporteeReport[]) => void;
  header?: ReactElement;
}

/** The people who report to a manager directly. */
export function ReporteeAnalyticsUserListView(props: ReporteeAnalyticsUserListViewProps) {
  const { navigation, managerTypeId, selectedManagerId, kpis, canShowOnlyUsersToCoach } = props;
  const { timeFilter, searchText, onToggleSearch } = props;
  const { dateType, timePeriod, range } = timeFilter;
  const isWaiting = waitsForKpis(canShowOnlyUsersToCoach, kpis);
  const report = useLoad({
    key: ['reporteeReport', selectedManagerId, managerTypeId, dateType.key, timePeriod.key],
    load: async () => {
      const everybody = await PeopleAnalyticsAPIHelper.getOrganisationReportByUser({
        managerTypeId,
        managerId: selectedManagerId,
        reporteeType: PeopleReporteeType.DIRECT,
        ...getDateRangeFromKey(timePeriod.key),
        timePeriodType: dateType.key,
      });
      return everybody.filter((one) => one.managerTypeId === managerTypeId);
    },
    isEnabled: !isWaiting,
  });
  useAppEvent('userCoached', () => {
    if (!isWaiting) void report.refresh();
  });
  const list = useReporteeList({ report, kpis, canShowOnlyUsersToCoach, searchText });
  const { rows, shown } = list;
  const tell = useEffectEvent(props.onRowsChange);
  useEffect(() => tell(rows as readonly ReporteeReport[]), [rows]);

  const openReportee = (reporteeItem: ReporteeRow) => {
    const { userId, userName } = reporteeItem;
    navigateToScreen(navigation, RouteNames.REPORTEE_MODULE_DETAILS_VIEW, {
      reporteeName: userName,
      userId,
      kpiMetricSummaryItem: kpis.data?.get(userId) ?? null,
      reporteeItem,
      managerTypeId,
      timePeriodRange: range ?? getCurrentQuarterDateRange(),
      canShowInfoIcon: true,
      canShowArtefacts: false,
    });
    onToggleSearch(false);
  };
  const openTeam = ({ user_Id: userId = 0, userName }: ReporteeRow) => {
    navigateToScreen(navigation, RouteNames.REPORTEE_ANALYITCS_VIEW, {
      key: `${RouteNames.REPORTEE_ANALYITCS_VIEW} ${userId}`,
      title: `${userName}${CurrentLanguage.Language.peopleAnalytics.reporteeData}`,
      userId,
      managerTypeId,
      peerManagers: shown.filter(({ hasReportees }) => hasReportees),
      isDrillDownView: true,
      canShowOnlyUsersToCoach,
      selectedDateType: dateType,
      selectedTimePeriod: timePeriod,
      selectedTimePeriodRange: range,
    });
    onToggleSearch(false);
  };
  return (
    <AnalyticsList
      {...list}
      rows={shown}
      extraData={kpis.data}
      header={props.header}
      keyExtractor={({ userId }) => String(userId)}
      renderItem={(row) => (
        <ReporteeAnalyticsUserItem
          reporteeItem={row}
          kpiMetricSummaryItem={kpis.data?.get(row.userId)}
          navigation={navigation}
          onSelectReportee={openReportee}
          onViewMyReportees={openTeam}
          onToggleSearch={onToggleSearch}
        />
      )}
    />
  );
}
