import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../shell/registry';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { exportReportees } from '../analyticsExport';
import type { ReporteeReport } from '../PeopleAnalyticsAPIHelper';
import { useReportExport } from '../useReportExport';
import { ManagerTypeSwitchDropdown } from './ManagerTypeSwitchDropdown';
import { ReporteeAnalyticsUserListByUdfView } from './ReporteeAnalyticsUserListByUdfView';
import { ReporteeAnalyticsUserListView } from './ReporteeAnalyticsUserListView';
import { startingTimeFilter } from './timeFilter';
import { useAnalyticsSearch } from './useAnalyticsSearch';
import { useKpiSummaries } from './useKpiSummaries';

/** The team of a reportee, or the people with one value of a profile field. */
export function ReporteeDrillDownView({ navigation, route }: ScreenProps<'REPORTEE_ANALYITCS_VIEW'>) {
  const params = route.params!;
  const { userId, managerTypeId, peerManagers, canShowOnlyUsersToCoach } = params;
  const search = useAnalyticsSearch(navigation);
  const kpis = useKpiSummaries(userId, managerTypeId);
  const peers = useRef<ModalBoxHandle>(null);
  const [rows, setRows] = useState<readonly ReporteeReport[]>([]);
  const texts = CurrentLanguage.Language.peopleAnalytics;
  useReportExport(
    navigation,
    rows.length > 0 ? [{ name: texts.downloadList, save: () => exportReportees(rows) }] : [],
  );
  const hasPeers = peerManagers.length > 1;
  useEffect(() => {
    navigation.setParams({ canShowViewAs: hasPeers, onPressViewAs: () => peers.current?.open() });
  }, [navigation, hasPeers]);

  const [ownFilter] = useState(startingTimeFilter);
  const common = {
    ...search,
    navigation,
    managerTypeId,
    selectedManagerId: userId,
    kpis,
    canShowOnlyUsersToCoach,
  };
  return (
    <View style={styles.page}>
      {params.isUdfDrillDownView ? (
        <ReporteeAnalyticsUserListByUdfView
          {...common}
          fieldId={params.fieldId!}
          fieldValue={params.fieldValue!}
        />
      ) : (
        <ReporteeAnalyticsUserListView
          {...common}
          timeFilter={{
            dateType: params.selectedDateType ?? ownFilter.dateType,
            timePeriod: params.selectedTimePeriod ?? ownFilter.timePeriod,
            range: params.selectedTimePeriodRange,
          }}
          onRowsChange={setRows}
        />
      )}
      <ManagerTypeSwitchDropdown
        modalRef={peers}
        managerTypes={peerManagers.map(({ userName, user_Id }) => ({ label: userName, value: user_Id }))}
        activeManagerTypeId={userId}
        onChangeManagerType={({ label, value }) => {
          peers.current?.close();
          search.onToggleSearch(false);
          navigation.setParams({ userId: value, title: `${label}${texts.reporteeData}` });
        }}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
