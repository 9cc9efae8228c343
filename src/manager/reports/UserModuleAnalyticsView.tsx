import { type ReactElement, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { ScreenProps } from '../../shell/registry';
import { TextType } from '../../ui/AppText';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import type { SortOption } from '../../ui/filters/SortOptionsPopup';
import { SORT_ORDER_TYPES } from '../../ui/filters/sortKeys';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListRef } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import type { usePagedList } from '../../ui/lists/usePagedList';
import { AppTab } from '../../ui/tabs/AppTab';
import { exportIndividualReport } from '../analyticsExport';
import { ExportReportAPIHelper } from '../ExportReportAPIHelper';
import { useReportExport } from '../useReportExport';
import { ListControls, type Sort } from './ListControls';
import { UserModuleAnalyticsItemView } from './UserModuleAnalyticsItemView';
import { useArtefactReport } from './useArtefactReport';
import { useModuleReport } from './useModuleReport';

const Tab = { MODULES: 0, ARTEFACTS: 1 } as const;
type Tab = (typeof Tab)[keyof typeof Tab];

const Separator = () => <View style={styles.separator} />;

const sortOption = (key: string, text: string): SortOption => ({
  key,
  display: fillTerms(text),
  order: SORT_ORDER_TYPES.DESCENDING,
});

function moduleSorts(hasPoints: boolean): SortOption[] {
  const { filter } = CurrentLanguage.Language;
  return [
    sortOption('skillName', filter.conditionalSkillName),
    sortOption('moduleName', filter.moduleName),
    sortOption('enrolledOn', filter.enrollmentDate),
    sortOption('completedOn', filter.completedDate),
    sortOption('completionLevel', filter.completionLevel),
    ...(hasPoints ? [sortOption('leaderBoardPointToOrder', filter.pointsEarned)] : []),
  ];
}

function artefactSorts(): SortOption[] {
  const { filter } = CurrentLanguage.Language;
  return [
    sortOption('artifactName', filter.name),
    sortOption('enrolledOn', filter.enrollmentDate),
    sortOption('estimatedDuration', filter.estimatedDuration),
  ];
}

const EmptyView = ({ text }: { text?: string }) => (
  <AppEmptyDataView
    fontIcon
    icon={ImageAssets.missedmodules}
    size={60}
    tintColor={CurrentTheme.Theme.TEXTCOLOR}
    textType={TextType.NORMAL}
    text={text}
  />
);

interface ReportProps<Row> {
  report: {
    list: ReturnType<typeof usePagedList<Row>>;
    /** The rows to show, filtered and sorted. */
    rows: Row[];
    categories: FilterCategory[];
    filterCount: number;
    setChosen: (categories: FilterCategory[]) => void;
    sort: Sort;
    setSort: (sort: Sort) => void;
    isLoadingOn: boolean;
  };
  /** In place of the usual words for an empty page. */
  emptyText?: string;
  sorts: SortOption[];
  keyExtractor: (row: Row, index: number) => string;
  renderRow: (row: Row) => ReactElement;
}

function Report<Row>({ report, emptyText, sorts, keyExtractor, renderRow }: ReportProps<Row>) {
  const { list, rows, filterCount } = report;
  const shown = useRef<ListRef<Row>>(null);
  const cards = () => {
    if (rows.length === 0 && report.isLoadingOn) return <LoadingMask />;
    if (rows.length === 0 && list.hasNextPageFailed) return <LoadFailureView retry={list.retryNextPage} />;
    if (rows.length === 0) return <EmptyView />;
    return (
      <List
        {...list}
        ref={shown}
        items={rows}
        refresh={undefined}
        bounces={false}
        overScrollMode="never"
        onEndReachedThreshold={0.5}
        keyExtractor={keyExtractor}
        ItemSeparatorComponent={Separator}
        contentContainerStyle={styles.rows}
        renderItem={({ item }) => renderRow(item)}
      />
    );
  };
  return (
    <View style={styles.screen}>
      <View style={styles.screen}>
        <DataFetchAndDisplayPattern
          {...list}
          refresh={undefined}
          showFetchingMessage={() => (
            <PlaceholderWidget
              widgetKey={PlaceholderWidgetKeys.MY_PEOPLE_ANALYTICS}
              numberOfItems={8}
              horizontal={false}
            />
          )}
          showEmptyData={() => <EmptyView text={filterCount > 0 ? undefined : emptyText} />}
          showData={cards}
        />
      </View>
      {(list.items.length > 0 || filterCount > 0) && (
        <ListControls
          list={shown}
          categories={report.categories}
          filterCount={filterCount}
          onFilter={report.setChosen}
          sorts={sorts}
          sort={report.sort}
          onSort={report.setSort}
          canSort={rows.length > 0}
        />
      )}
    </View>
  );
}

interface UserModuleAnalyticsViewProps extends ScreenProps<'REPORTEE_MODULE_DETAILS_VIEW'> {
  /** True for the signed-in learner's own report. */
  canIncludeLeaderboardPoints?: boolean;
}

/** One learner's modules and content items, with what was reached in them. */
export function UserModuleAnalyticsView(props: UserModuleAnalyticsViewProps) {
  const { navigation, route, canIncludeLeaderboardPoints = false } = props;
  const me = AppHelper.getAppUser();
  const { userId = me.userId, reporteeName, timePeriodRange, canShowArtefacts = true } = route.params ?? {};
  const [tab, setTab] = useState<Tab>(Tab.MODULES);
  const [areArtefactsNeeded, setAreArtefactsNeeded] = useState(false);
  const modules = useModuleReport({ userId, isOwn: canIncludeLeaderboardPoints, period: timePeriodRange });
  const artefacts = useArtefactReport(userId, areArtefactsNeeded);

  useEffect(() => {
    if (reporteeName) navigation.setParams({ title: reporteeName });
  }, [navigation, reporteeName]);

  const { peopleAnalytics, terms } = CurrentLanguage.Language;
  const name = reporteeName ?? `${me.firstName} ${me.lastName}`;
  const count = modules.rows.length;
  const { modulesDownloaded, oneModuleDownloaded } = peopleAnalytics.alert;
  const moduleExports = [
    {
      name: peopleAnalytics.downloadList,
      save: () => exportIndividualReport(modules.rows, name),
      // The file only has the modules loaded so far, so say how many.
      doneText: fillTerms(count === 1 ? oneModuleDownloaded : modulesDownloaded, { count }),
    },
    ...(canIncludeLeaderboardPoints
      ? []
      : [
          {
            name: fillTerms(peopleAnalytics.downloadAllModules),
            save: () => ExportReportAPIHelper.downloadLearnerModuleAnalytics(me.userId),
          },
        ]),
  ];
  const artefactExports = [
    {
      name: peopleAnalytics.downloadList,
      save: () => ExportReportAPIHelper.downloadArtefactModuleAnalytics(userId, artefacts.chosen),
    },
  ];
  const shown = tab === Tab.MODULES ? modules : artefacts;
  const exports = tab === Tab.MODULES ? moduleExports : artefactExports;
  useReportExport(navigation, shown.rows.length > 0 ? exports : []);

  const moduleReport = (
    <Report
      report={modules}
      emptyText={
        canIncludeLeaderboardPoints ? undefined : peopleAnalytics.emptyView.reporteeModuleNotAvailable
      }
      sorts={moduleSorts(canIncludeLeaderboardPoints)}
      keyExtractor={({ moduleId, moduleType }) => `module-${moduleId}-type-${moduleType}`}
      renderRow={(item) => (
        <UserModuleAnalyticsItemView item={item} canIncludeLeaderboardPoints={canIncludeLeaderboardPoints} />
      )}
    />
  );
  if (!canShowArtefacts) return <View style={styles.screen}>{moduleReport}</View>;
  const artefactReport = (
    <Report
      report={artefacts}
      sorts={artefactSorts()}
      keyExtractor={({ artifactType }, index) => `artefact-${index}-type-${artifactType}`}
      renderRow={(item) => <UserModuleAnalyticsItemView item={item} isArtefact />}
    />
  );
  return (
    <View style={styles.screen}>
      <AppTab
        isBlockTab
        tabsAlignCenter
        tabs={[
          { index: Tab.MODULES, text: fillTerms(terms.modules), toRender: moduleReport },
          { index: Tab.ARTEFACTS, text: fillTerms(terms.artefacts), toRender: artefactReport },
        ]}
        onChange={(index) => {
          setTab(index as Tab);
          if (index === Tab.ARTEFACTS) setAreArtefactsNeeded(true);
        }}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  rows: { padding: 16 },
  separator: { height: 16 },
});
