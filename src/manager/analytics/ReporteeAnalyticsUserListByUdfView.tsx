import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { useLoad } from '../../ui/lists/useLoad';
import { PeopleAnalyticsAPIHelper } from '../PeopleAnalyticsAPIHelper';
import { PeopleReporteeType } from '../PeopleReporteeType';
import { AnalyticsList } from './AnalyticsList';
import { ReporteeAnalyticsUserItem } from './ReporteeAnalyticsUserItem';
import { groupByPerson, type ReporteeRow } from './reporteeRows';
import type { KpiSummaries } from './useKpiSummaries';
import { useReporteeList, waitsForKpis } from './useReporteeList';

interface ReporteeAnalyticsUserListByUdfViewProps {
  navigation: any;
  managerTypeId: number;
  selectedManagerId: number;
  kpis: KpiSummaries;
  canShowOnlyUsersToCoach: boolean;
  fieldId?: number;
  fieldValue?: number | string;
  searchText: string;
  onToggleSearch: (isOpen: boolean) => void;
}

/** Everybody below a manager who has one value of a profile field. */
export function ReporteeAnalyticsUserListByUdfView(props: ReporteeAnalyticsUserListByUdfViewProps) {
  const { navigation, managerTypeId, selectedManagerId, kpis, canShowOnlyUsersToCoach } = props;
  const { fieldId, fieldValue, searchText, onToggleSearch } = props;
  const isWaiting = waitsForKpis(canShowOnlyUsersToCoach, kpis);
  const report = useLoad({
    key: ['fieldValueReportees', selectedManagerId, managerTypeId, fieldId, fieldValue],
    load: async () =>
      groupByPerson(
        await PeopleAnalyticsAPIHelper.getOrganisationReportByUserForUDF({
          managerTypeId,
          managerId: selectedManagerId,
          reporteeType: PeopleReporteeType.EVERYONE,
          fieldId,
          fieldValue,
        }),
      ),
    isEnabled: !isWaiting,
  });
  useAppEvent('userCoached', () => {
    if (!isWaiting) void report.refresh();
  });
  const list = useReporteeList({ report, kpis, canShowOnlyUsersToCoach, searchText });
  const { shown } = list;

  const openReportee = (reporteeItem: ReporteeRow) => {
    const { userId, userName } = reporteeItem;
    navigateToScreen(navigation, RouteNames.REPORTEE_MODULE_DETAILS_VIEW, {
      reporteeName: userName,
      userId,
      kpiMetricSummaryItem: kpis.data?.get(userId) ?? null,
      reporteeItem,
      managerTypeId,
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
    });
    onToggleSearch(false);
  };
  return (
    <AnalyticsList
      {...list}
      rows={shown}
      extraData={kpis.data}
      keyExtractor={({ userId }) => String(userId)}
      renderItem={(row) => (
        <ReporteeAnalyticsUserItem
          isUdfDrillDown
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
