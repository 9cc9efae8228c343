import { PeopleAnalyticsAPIHelper } from '../PeopleAnalyticsAPIHelper';
import { PeopleReporteeType } from '../PeopleReporteeType';
import { ReporteeCards, type ReporteeListProps } from './ReporteeCards';
import { groupByPerson } from './reporteeRows';

interface ReporteeAnalyticsUserListByUdfViewProps extends ReporteeListProps {
  fieldId: number;
  /** Id of the value, not its text. */
  fieldValue: number;
}

/** Everybody below a manager who has the same value in a profile field. */
export function ReporteeAnalyticsUserListByUdfView({
  fieldId,
  fieldValue,
  ...props
}: ReporteeAnalyticsUserListByUdfViewProps) {
  const loadReport = async () =>
    groupByPerson(
      await PeopleAnalyticsAPIHelper.getOrganisationReportByUserForUDF({
        managerTypeId: props.managerTypeId,
        managerId: props.selectedManagerId,
        reporteeType: PeopleReporteeType.EVERYONE,
        fieldId,
        fieldValue,
      }),
    );
  return (
    <ReporteeCards
      {...props}
      isUdfDrillDown
      question={['field', fieldId, fieldValue]}
      loadReport={loadReport}
    />
  );
}
