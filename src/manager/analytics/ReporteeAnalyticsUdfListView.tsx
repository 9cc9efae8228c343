import { type ReactElement, useEffect, useEffectEvent, useMemo } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { useLoad } from '../../ui/lists/useLoad';
import { type FieldValueReport, PeopleAnalyticsAPIHelper } from '../PeopleAnalyticsAPIHelper';
import { PeopleReporteeType } from '../PeopleReporteeType';
import { AnalyticsList } from './AnalyticsList';
import { ReporteeAnalyticsUdfItem } from './ReporteeAnalyticsUdfItem';
import { searchRows } from './reporteeRows';

interface ReporteeAnalyticsUdfListViewProps {
  navigation: Navigation;
  fieldId: number;
  managerTypeId: number;
  selectedManagerId: number;
  searchText: string;
  onToggleSearch: (isOpen: boolean) => void;
  /** Called with all rows, not only those that match the search. */
  onRowsChange: (rows: readonly FieldValueReport[]) => void;
  header?: ReactElement;
}

const none: FieldValueReport[] = [];

/** Everybody below a manager, grouped by the values of a profile field. */
export function ReporteeAnalyticsUdfListView(props: ReporteeAnalyticsUdfListViewProps) {
  const { navigation, fieldId, managerTypeId, selectedManagerId, searchText, onToggleSearch } = props;
  const report = useLoad({
    key: ['fieldValueReport', selectedManagerId, managerTypeId, fieldId],
    load: () =>
      PeopleAnalyticsAPIHelper.getOrganisationReportByUDF({
        fieldId,
        managerTypeId,
        managerId: selectedManagerId,
        reporteeType: PeopleReporteeType.EVERYONE,
      }),
  });
  const rows = report.data ?? none;
  const shown = useMemo(
    () => searchRows(rows, searchText, ({ fieldValue }) => fieldValue),
    [rows, searchText],
  );
  const notify = useEffectEvent(props.onRowsChange);
  useEffect(() => notify(rows), [rows]);

  const open = ({ listId, fieldValue }: FieldValueReport) => {
    navigateToScreen(navigation, RouteNames.REPORTEE_ANALYITCS_VIEW, {
      key: `${RouteNames.REPORTEE_ANALYITCS_VIEW}-${listId}`,
      title: fillTerms(CurrentLanguage.Language.peopleAnalytics.analyticsUdfTitle, { title: fieldValue }),
      userId: AppHelper.getAppUser().userId,
      managerTypeId,
      peerManagers: [],
      isUdfDrillDownView: true,
      fieldId,
      fieldValue: listId,
    });
    onToggleSearch(false);
  };
  return (
    <AnalyticsList
      {...report}
      rows={shown}
      searchText={searchText}
      header={props.header}
      keyExtractor={({ listId }) => String(listId)}
      renderItem={(row) => <ReporteeAnalyticsUdfItem udfItem={row} onSelectUdf={open} />}
    />
  );
}
