import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppDropdown } from '../../ui/AppDropdown';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { exportFieldValues, exportReportees } from '../analyticsExport';
import { ExportReportAPIHelper } from '../ExportReportAPIHelper';
import {
  type FieldValueReport,
  type ManagerType,
  PeopleAnalyticsAPIHelper,
  type ReporteeReport,
} from '../PeopleAnalyticsAPIHelper';
import { PeopleReporteeType } from '../PeopleReporteeType';
import { dateApplicableOptions, getDateRangeFromKey, getTimePeriodOptionsWithQuarters } from '../timePeriods';
import { useReportExport } from '../useReportExport';
import { CardsPlaceholder, NoPeople } from './AnalyticsList';
import { ManagerAnalyticsPlaceholderWidget } from './ManagerAnalyticsPlaceholderWidget';
import { ManagerTypeSwitchDropdown } from './ManagerTypeSwitchDropdown';
import { ReporteeAnalyticsTopTilesView } from './ReporteeAnalyticsTopTilesView';
import { ReporteeAnalyticsUdfListView } from './ReporteeAnalyticsUdfListView';
import { ReporteeAnalyticsUserListView } from './ReporteeAnalyticsUserListView';
import { FILTER_ROW_HEIGHT, ReporteeFilterRow } from './ReporteeFilterRow';
import { TimePeriodFilterSheet } from './TimePeriodFilterSheet';
import { startingTimeFilter } from './timeFilter';
import { useKpiSummaries } from './useKpiSummaries';

interface ReporteeAnalyticsViewProps {
  /** The navigation of the surrounding screen: this tab shares its header. */
  navigation: Navigation;
  searchText: string;
  onToggleSearch: (isOpen: boolean) => void;
}

interface ProfileField {
  fieldId: number;
  fieldName: string;
}

const LIST = 'List';

async function loadTiles(managerTypeId: number) {
  const { fetchCompletionDetails, getReporteesPartcipationDetails } = PeopleAnalyticsAPIHelper;
  const [direct, all, [participationDetails]] = await Promise.all([
    fetchCompletionDetails(managerTypeId, PeopleReporteeType.DIRECT),
    fetchCompletionDetails(managerTypeId, PeopleReporteeType.EVERYONE),
    getReporteesPartcipationDetails(managerTypeId),
  ]);
  return participationDetails ? { averageCompletion: { direct, all }, participationDetails } : null;
}

function Reportees({
  managerTypes,
  navigation,
  ...search
}: ReporteeAnalyticsViewProps & { managerTypes: ManagerType[] }) {
  const { userId } = AppHelper.getAppUser();
  const texts = CurrentLanguage.Language.peopleAnalytics;
  const allReportees: ProfileField = { fieldId: 0, fieldName: texts.allReportees };
  const [managerTypeId, setManagerTypeId] = useState(managerTypes[0].managerTypeId);
  const [field, setField] = useState(allReportees);
  const [timeFilter, setTimeFilter] = useState(startingTimeFilter);
  const [saveList, setSaveList] = useState<(() => Promise<unknown>) | null>(null);
  const typeList = useRef<ModalBoxHandle>(null);
  const fieldList = useRef<ModalBoxHandle>(null);
  const periodSheet = useRef<ModalBoxHandle>(null);

  const kpis = useKpiSummaries(userId, managerTypeId);
  const tiles = useLoad({
    key: ['reporteeTiles', userId, managerTypeId],
    load: () => loadTiles(managerTypeId),
  });
  useRefreshEvents(['refreshOutdated'], tiles.refresh);
  const fields = useLoad({
    key: ['reporteeProfileFields', userId],
    load: async () =>
      (await PeopleAnalyticsAPIHelper.getUserDefinedFieldList()).filter(
        ({ fieldType }) => fieldType === LIST,
      ),
    isEmpty: () => false,
  });

  const isFocused = useIsFocused();
  const canSwitch = managerTypes.length > 1;
  useEffect(() => {
    if (!isFocused) return;
    navigation.setParams({ canShowViewAs: canSwitch, onPressViewAs: () => typeList.current?.open() });
  }, [navigation, isFocused, canSwitch]);

  const allModules = () => ExportReportAPIHelper.downloadLearnerModuleAnalytics(userId);
  useReportExport(
    navigation,
    saveList
      ? [
          { name: texts.downloadList, save: saveList },
          { name: fillTerms(texts.downloadAllModules), save: allModules },
        ]
      : [],
  );
  const offer = (rows: readonly unknown[], save: () => Promise<unknown>) =>
    setSaveList(() => (rows.length > 0 ? save : null));

  const common = { ...search, navigation, managerTypeId, selectedManagerId: userId };
  const header = (
    <View style={styles.header}>
      {tiles.loadingState === LoadingState.FETCHING && <ManagerAnalyticsPlaceholderWidget />}
      {tiles.data && (
        <ReporteeAnalyticsTopTilesView
          {...tiles.data}
          managerTypeId={managerTypeId}
          navigation={navigation}
        />
      )}
      {fields.loadingState === LoadingState.FETCHING && <View style={styles.filters} />}
      {fields.data && (
        <ReporteeFilterRow
          fieldName={field.fieldName}
          timeFilter={field.fieldId === 0 ? timeFilter : undefined}
          openFields={() => fieldList.current?.open()}
          openPeriods={() => periodSheet.current?.open()}
        />
      )}
    </View>
  );
  return (
    <>
      {field.fieldId === 0 ? (
        <ReporteeAnalyticsUserListView
          {...common}
          kpis={kpis}
          timeFilter={timeFilter}
          header={header}
          onRowsChange={(rows: readonly ReporteeReport[]) => offer(rows, () => exportReportees(rows))}
        />
      ) : (
        <ReporteeAnalyticsUdfListView
          {...common}
          fieldId={field.fieldId}
          header={header}
          onRowsChange={(rows: readonly FieldValueReport[]) =>
            offer(rows, () => exportFieldValues(rows, field.fieldName))
          }
        />
      )}
      <ManagerTypeSwitchDropdown
        modalRef={typeList}
        managerTypes={managerTypes.map((type) => ({
          label: type.managerTypeName,
          value: type.managerTypeId,
        }))}
        activeManagerTypeId={managerTypeId}
        onChangeManagerType={({ value }) => {
          typeList.current?.close();
          setManagerTypeId(value);
        }}
      />
      <AppDropdown<ProfileField>
        modalRef={fieldList}
        data={[allReportees, ...(fields.data ?? [])]}
        displayValueKey="fieldName"
        idValueKey="fieldId"
        activeId={field.fieldId}
        modalStyle={styles.fields}
        onItemSelect={(chosen) => {
          fieldList.current?.close();
          setField(chosen);
        }}
      />
      <TimePeriodFilterSheet
        ref={periodSheet}
        dateApplicableOptions={dateApplicableOptions()}
        timePeriodOptions={getTimePeriodOptionsWithQuarters()}
        initialDateType={timeFilter.dateType}
        initialTimePeriod={timeFilter.timePeriod}
        onCancel={() => periodSheet.current?.close()}
        onSubmit={({ selectedDateType: dateType, selectedTimePeriod: timePeriod }) =>
          setTimeFilter({ dateType, timePeriod, range: getDateRangeFromKey(timePeriod.key) })
        }
      />
    </>
  );
}

/** Learning figures of the signed-in manager's people. */
export function ReporteeAnalyticsView(props: ReporteeAnalyticsViewProps) {
  const types = useLoad({
    key: ['analyticsManagerTypes', AppHelper.getAppUser().userId],
    load: PeopleAnalyticsAPIHelper.getManagerTypeDefinitions,
  });
  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        {...types}
        showFetchingMessage={() => (
          <View style={styles.waiting}>
            <ManagerAnalyticsPlaceholderWidget />
            <CardsPlaceholder />
          </View>
        )}
        showEmptyData={() => <NoPeople />}
        showData={() => <Reportees {...props} managerTypes={types.data!} />}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  waiting: { flex: 1, overflow: 'hidden', paddingTop: 12 },
  header: { paddingBottom: 12 },
  filters: { height: FILTER_ROW_HEIGHT },
  fields: { maxHeight: '70%' },
});
