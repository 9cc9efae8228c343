import { useContext } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecords } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { ScrollView } from '../../ui/lists/ScrollView';
import { useLoad } from '../../ui/lists/useLoad';
import { textScale } from '../../ui/textScale';
import { GradientBar } from '../GradientBar';
import { MetricsAPIHelper } from '../MetricsAPIHelper';
import { MetricFigure } from './MetricFigure';
import { MetricName } from './MetricName';
import { MetricsReportContext } from './MetricsReportContext';
import type { MetricValue } from './metricHistory';

/** The newest KPI results with their targets, and a button to coach or to see earlier coachings. */
export function MetricsLatestReportView({ navigation }: { navigation: Navigation }) {
  const { kpiMetricSummaryItem, reporteeItem, amIViewingMyMetric } = useContext(MetricsReportContext);
  const { metricScore, metricDate, canBeCoached } = kpiMetricSummaryItem;
  const { userId } = reporteeItem;
  const report = useLoad({
    key: ['latestKpiReport', userId],
    load: async () =>
      readRecords<MetricValue>((await MetricsAPIHelper.getKPIMetricsValueForUser(userId)).metricValues),
  });
  const { coach, metrics } = CurrentLanguage.Language;

  const goOn = () =>
    canBeCoached
      ? navigateToScreen(navigation, RouteNames.COACHING_CREATION_VIEW, {
          reporteeItem,
          kpiMetricSummaryItem,
        })
      : navigateToScreen(navigation, RouteNames.COACHING_HISTORY_VIEW, {
          isUserView: amIViewingMyMetric,
          reporteeItem,
        });

  return (
    <DataFetchAndDisplayPattern
      {...report}
      showData={() => (
        <ScrollView
          showsVerticalScrollIndicator={false}
          style={styles.ground}
          contentContainerStyle={styles.page}
        >
          <GradientBar isLight style={styles.card}>
            <AppText type={TextType.LBOLD} numberOfLines={2} style={styles.text}>
              {`${metrics.finalScore} ${metricScore ?? '-'}`}
            </AppText>
            <AppText style={styles.text}>
              {`${metrics.dateText} ${dateText(metricDate, "DD MMM' YY", '-')}`}
            </AppText>
          </GradientBar>
          <View style={[styles.row, styles.heads]}>
            <AppText type={TextType.SSEMIBOLD} uppercase style={styles.name}>
              {metrics.kpi}
            </AppText>
            <AppText type={TextType.SSEMIBOLD} uppercase style={styles.target}>
              {metrics.target}
            </AppText>
            <AppText type={TextType.SSEMIBOLD} uppercase style={styles.score}>
              {metrics.score}
            </AppText>
          </View>
          {report.data?.map((value) => (
            <View key={value.metricId} style={styles.row}>
              <MetricName metric={value} style={styles.name} />
              <MetricFigure value={value.metricTarget} style={styles.target} />
              <MetricFigure value={value.metricValue} style={styles.score} />
            </View>
          ))}
          <View style={[styles.row, styles.total]}>
            <AppText type={TextType.BOLD} style={styles.name}>
              {metrics.totalScore}
            </AppText>
            <MetricFigure type={TextType.BOLD} value={metricScore ?? '-'} style={styles.target} />
            <View style={styles.score} />
          </View>
          <AppButton
            buttonNeutral
            title={canBeCoached ? coach.coachNow : coach.coachingHistory}
            onPress={goOn}
            touchableStyle={styles.button}
          />
        </ScrollView>
      )}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  ground: { backgroundColor: Theme.WHITE },
  page: { paddingTop: 15, paddingBottom: 20 },
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
    minHeight: 62,
    marginHorizontal: 24,
    paddingHorizontal: 16,
    borderRadius: 10,
  },
  text: { color: Theme.BLACK },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 50,
    marginHorizontal: 30,
    paddingVertical: 6,
  },
  heads: { marginTop: 15, borderTopWidth: 1, borderBottomWidth: 1, borderColor: `${Theme.GREY12}80` },
  name: { flex: 1, color: Theme.BLACK, paddingEnd: 8 },
  target: { width: 100, color: Theme.BLACK },
  // Reaches into the page's margin, where long numbers need it.
  score: { width: 63 * Math.min(textScale(), 1.3) + 20, marginEnd: -20, color: Theme.BLACK },
  total: { borderTopWidth: 5, borderTopColor: Theme.ACCENTCOLOR, paddingTop: 10 },
  button: { marginTop: 10, marginHorizontal: 30 },
});
