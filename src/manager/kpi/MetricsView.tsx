import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import { linesFor } from '../../ui/textScale';
import { AppTabBarViewNew } from '../AppTabBarViewNew';
import { MetricsHistoricalReportView } from './MetricsHistoricalReportView';
import { MetricsLatestReportView } from './MetricsLatestReportView';
import { type KpiMetricSummaryItem, MetricsReportContext, type ReporteeItem } from './MetricsReportContext';

const noSummary: KpiMetricSummaryItem = {};
const nobody = { userId: 0, userName: '' };

const Tabs = createMaterialTopTabNavigator();

interface MetricsHeaderProps {
  reporteeItem: ReporteeItem;
  preferredUDFs: string;
  totalKPI: string | number;
}

function MetricsHeaderView({ reporteeItem, preferredUDFs, totalKPI }: MetricsHeaderProps) {
  const { userImageUrl } = reporteeItem;
  // When opened from the analytics, `userName` is only the login name.
  const userName = reporteeItem.userFullName || reporteeItem.userName;
  return (
    <View style={styles.header}>
      <UserProfileImage name={userName} profileImage={userImageUrl} size={72} />
      <View style={styles.person}>
        <AppText
          type={TextType.LSEMIBOLD}
          numberOfLines={linesFor(2)}
          maxFontSizeMultiplier={1.3}
          accessibilityRole="header"
          style={styles.name}
        >
          {userName}
        </AppText>
        <AppText type={TextType.SSEMIBOLD} numberOfLines={2} style={styles.fields}>
          {preferredUDFs}
        </AppText>
      </View>
      <AppText type={TextType.SSEMIBOLD} maxFontSizeMultiplier={1.3} style={styles.score}>
        {`${CurrentLanguage.Language.metrics.kpi} : `}
        <AppText
          type={String(totalKPI).length > 6 ? TextType.SEMIBOLD : TextType.LSEMIBOLD}
          maxFontSizeMultiplier={1.3}
          style={styles.score}
        >
          {totalKPI}
        </AppText>
      </AppText>
    </View>
  );
}

/** One person's KPI results, the latest and those of the weeks before. */
export function MetricsView({ route }: ScreenProps<'METRICS_VIEW'>) {
  const { preferredUDFsOfUser, amIViewingMyMetric } = route.params ?? {};
  const kpiMetricSummaryItem = route.params?.kpiMetricSummaryItem ?? noSummary;
  const reporteeItem = route.params?.reporteeItem ?? nobody;
  const [isCoached, setIsCoached] = useState(false);
  useAppEvent('userCoached', () => setIsCoached(true));
  const report = useMemo(
    () => ({
      kpiMetricSummaryItem: isCoached
        ? { ...kpiMetricSummaryItem, canBeCoached: false }
        : kpiMetricSummaryItem,
      reporteeItem,
      amIViewingMyMetric: amIViewingMyMetric ?? false,
    }),
    [isCoached, kpiMetricSummaryItem, reporteeItem, amIViewingMyMetric],
  );
  const { historicalReport, latestReport } = CurrentLanguage.Language.coach;
  return (
    <View style={styles.page}>
      <StatusBarConfiguration />
      <MetricsHeaderView
        reporteeItem={reporteeItem}
        preferredUDFs={preferredUDFsOfUser || AppHelper.getPreferredUDFsForAReportee(reporteeItem) || ''}
        totalKPI={kpiMetricSummaryItem.metricScore ?? '-'}
      />
      <MetricsReportContext.Provider value={report}>
        <Tabs.Navigator
          backBehavior="none"
          style={tabPagerStyle}
          {...swipedTabs}
          screenOptions={{ lazy: true, swipeEnabled: false, sceneStyle: styles.scene }}
          tabBar={(bar) => <AppTabBarViewNew {...bar} />}
        >
          <Tabs.Screen
            name={RouteNames.METRICS_LATEST_REPORT_VIEW}
            component={MetricsLatestReportView}
            options={{ title: latestReport }}
          />
          <Tabs.Screen
            name={RouteNames.METRICS_HISTORICAL_REPORT_VIEW}
            component={MetricsHistoricalReportView}
            options={{ title: historicalReport }}
          />
        </Tabs.Navigator>
      </MetricsReportContext.Provider>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  scene: { backgroundColor: Theme.WHITE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    marginBottom: 10,
  },
  person: { flex: 1, gap: 8 },
  name: { color: Theme.BLACK },
  fields: { color: Theme.GREY10 },
  score: { maxWidth: '40%', color: Theme.BLACK },
});
