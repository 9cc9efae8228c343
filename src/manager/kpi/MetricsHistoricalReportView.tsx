import { useContext, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecords } from '../../core/lib/readValues';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppDropdown } from '../../ui/AppDropdown';
import { AppDropdownButton } from '../../ui/AppDropdownButton';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../ui/lists/LoadingState';
import { ScrollView } from '../../ui/lists/ScrollView';
import { useLoad } from '../../ui/lists/useLoad';
import { MetricsAPIHelper } from '../MetricsAPIHelper';
import { MetricsHistoricalGraphView } from './MetricsHistoricalGraphView';
import { MetricsHistoricalTableView } from './MetricsHistoricalTableView';
import { MetricsReportContext } from './MetricsReportContext';
import { type MetricValue, metricHistory } from './metricHistory';

const periods = [4, 8, 12, 16];

async function loadHistory(userId: number, count: number) {
  const [values, totals] = await Promise.all([
    MetricsAPIHelper.getKPIMetricsValueForUser(userId, count),
    MetricsAPIHelper.getKPIMetricsSummary(userId, 0, 0, count),
  ]);
  return metricHistory(readRecords<MetricValue>(values.metricValues), totals.summaryItems);
}

/** The KPI results of the last weeks, as a table and as a graph. */
export function MetricsHistoricalReportView() {
  const { userId } = useContext(MetricsReportContext).reporteeItem;
  const choices = useRef<ModalBoxHandle>(null);
  const [count, setCount] = useState(periods[0]);
  const report = useLoad({
    key: ['kpiHistory', userId, count],
    load: () => loadHistory(userId, count),
    isEmpty: () => false,
  });
  // Keep showing the previous weeks until those of the new period have loaded.
  const [shown, setShown] = useState(report.data);
  if (report.data && report.data !== shown) setShown(report.data);
  const { alert, countWithWeeks, weeklyReport } = CurrentLanguage.Language.metrics;
  const hasFailedAgain = shown !== undefined && report.loadingState === LoadingState.OFFLINE_NOT_AVAILABLE;
  useEffect(() => {
    if (hasFailedAgain) showFailureBriefly(alert.failedToGetKpiSummary);
  }, [hasFailedAgain, alert]);

  const options = periods.map((value) => ({
    id: value,
    display: CurrentLanguage.stringTemplateParser(countWithWeeks, { count: value }),
  }));
  return (
    <DataFetchAndDisplayPattern
      {...report}
      loadingState={shown ? LoadingState.FETCHED_AND_AVAILABLE : report.loadingState}
      showData={() => (
        <View style={styles.page}>
          <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
            <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.title}>
              {weeklyReport}
            </AppText>
            <AppDropdownButton
              text={options.find(({ id }) => id === count)!.display}
              onPress={() => choices.current?.open()}
              containerStyle={styles.choice}
            />
            <MetricsHistoricalTableView key={count} {...shown!} />
            <MetricsHistoricalGraphView {...shown!} />
          </ScrollView>
          <AppDropdown
            modalRef={choices}
            data={options}
            displayValueKey="display"
            idValueKey="id"
            activeId={count}
            onItemSelect={({ id }) => {
              choices.current?.close();
              if (id === count && hasFailedAgain) void report.retry();
              setCount(id);
            }}
          />
        </View>
      )}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  content: { paddingTop: 25, paddingStart: 27, paddingEnd: 20, paddingBottom: 35 },
  title: { color: Theme.BLACK },
  choice: { marginTop: 10 },
});
