import type { ReactElement } from 'react';
import { PeopleAnalyticsAPIHelper, type ReporteeReport } from '../PeopleAnalyticsAPIHelper';
import { PeopleReporteeType } from '../PeopleReporteeType';
import { getCurrentQuarterDateRange, getDateRangeFromKey } from '../timePeriods';
import { ReporteeCards, type ReporteeListProps } from './ReporteeCards';
import type { TimeFilter } from './timeFilter';

interface ReporteeAnalyticsUserListViewProps extends ReporteeListProps {
  timeFilter: TimeFilter;
  /** Called with all rows, not only those that match the search. */
  onRowsChange: (rows: readonly ReporteeReport[]) => void;
  header?: ReactElement;
}

/** The people who report to a manager directly. */
export function ReporteeAnalyticsUserListView({
  onRowsChange,
  ...props
}: ReporteeAnalyticsUserListViewProps) {
  const { managerTypeId, selectedManagerId, timeFilter } = props;
  const { dateType, timePeriod, range } = timeFilter;

  const loadReport = async () => {
    const everybody = await PeopleAnalyticsAPIHelper.getOrganisationReportByUser({
      managerTypeId,
      managerId: selectedManagerId,
      reporteeType: PeopleReporteeType.DIRECT,
      ...getDateRangeFromKey(timePeriod.key),
      timePeriodType: dateType.key,
    });
    return everybody.filter((one) => one.managerTypeId === managerTypeId);
  };
  return (
    <ReporteeCards
      {...props}
      question={[dateType.key, timePeriod.key]}
      loadReport={loadReport}
      onRowsChange={(rows) => onRowsChange(rows as readonly ReporteeReport[])}
      detailParams={{
        timePeriodRange: range ?? getCurrentQuarterDateRange(),
        canShowInfoIcon: true,
        canShowArtefacts: false,
      }}
    />
  );
}
