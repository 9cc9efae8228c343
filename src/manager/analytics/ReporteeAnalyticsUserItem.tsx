import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { kpiResultText } from '../../core/display/roundedValues';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { linesFor } from '../../ui/textScale';
import { CoachingHelper } from '../CoachingHelper';
import type { CoachableItem } from '../MetricsAPIHelper';
import { PercentageRing } from '../PercentageRing';
import { ReporteeAnalyticsItemCommonDetails } from '../ReporteeAnalyticsItemCommonDetails';
import { AnalyticsCard } from './AnalyticsCard';
import { completionOf, type ReporteeRow } from './reporteeRows';

interface ReporteeAnalyticsUserItemProps {
  reporteeItem: ReporteeRow;
  kpiMetricSummaryItem?: CoachableItem;
  navigation: Navigation;
  onSelectReportee: (reportee: ReporteeRow) => void;
  onViewMyReportees: (reportee: ReporteeRow) => void;
  onToggleSearch: (isOpen: boolean) => void;
  isUdfDrillDown?: boolean;
}

/** Large texts beside the ring have little room: they grow no more than this with the system's text size. */
const MAX_FONT_SCALE = 1.2;

function reporteesText(count = 0): string {
  const { oneReportee, reportees, viewReportees } = CurrentLanguage.Language.peopleAnalytics;
  const isCounted = ApplicationSettingsHelper.canShowMetrics && !AppHelper.isKpiMetricV2();
  // `count` only includes people with KPI results: somebody with a count of 0 may still have a team.
  if (!isCounted || count === 0) return viewReportees;
  return CurrentLanguage.stringTemplateParser(count === 1 ? oneReportee : reportees, { count });
}

const hasScore = (summary?: CoachableItem) =>
  summary?.metricScore !== null && summary?.metricScore !== undefined;

const canCoach = (summary?: CoachableItem) =>
  Boolean(ApplicationSettingsHelper.canShowCoachingModule) &&
  !AppHelper.isKpiMetricV2() &&
  (!ApplicationSettingsHelper.canShowCoachingOnlyWhenKpiExists || hasScore(summary));

/** One person's learning figures, with buttons for their own team and for coaching. */
export const ReporteeAnalyticsUserItem = memo(function ReporteeAnalyticsUserItem({
  reporteeItem,
  kpiMetricSummaryItem: summary,
  navigation,
  onSelectReportee,
  onViewMyReportees,
  onToggleSearch,
  isUdfDrillDown = false,
}: ReporteeAnalyticsUserItemProps) {
  const { userId, userName, userFullName, hasReportees } = reporteeItem;
  const { coach, learnerAnalytics, metrics } = CurrentLanguage.Language;
  const fields = AppHelper.getPreferredUDFsForAReportee(reporteeItem);
  const score = Number(summary?.metricScore ?? 0);
  const isCoachable = canCoach(summary);

  const openCoaching = () => {
    onToggleSearch(false);
    const isKnown = score > 0 || summary?.canBeCoached === false;
    const route = isKnown ? RouteNames.METRICS_VIEW : RouteNames.COACHING_CREATION_VIEW;
    navigateToScreen(navigation, route, { kpiMetricSummaryItem: summary, reporteeItem });
  };
  return (
    <AnalyticsCard onPress={() => onSelectReportee(reporteeItem)} testID={`reportee-${userId}`}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <AppText
            type={TextType.XLSEMIBOLD}
            numberOfLines={linesFor(3)}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
            ellipsizeMode="head"
            style={styles.name}
          >
            {userFullName}
            {userName ? (
              <AppText
                type={TextType.LNORMAL}
                trimSpaces={false}
                maxFontSizeMultiplier={MAX_FONT_SCALE}
                style={styles.other}
              >
                {` (${userName})`}
              </AppText>
            ) : null}
          </AppText>
          {fields && (
            <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.other}>
              {fields}
            </AppText>
          )}
          {ApplicationSettingsHelper.canShowMetrics && score > 0 && (
            <AppText type={TextType.XLSEMIBOLD} maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.name}>
              {`${metrics.kpi} : ${kpiResultText(score)}`}
            </AppText>
          )}
        </View>
        <PercentageRing value={completionOf(reporteeItem)} label={learnerAnalytics.completionText} />
      </View>
      <ReporteeAnalyticsItemCommonDetails
        skillCount={reporteeItem.skillCount ?? 0}
        assesmentCount={reporteeItem.assesmentCount ?? 0}
        moduleCount={reporteeItem.moduleCount ?? 0}
        averageScore={reporteeItem.averageScore ?? 0}
        isUdfDrillDown={isUdfDrillDown}
      />
      {(hasReportees || isCoachable) && (
        <View style={styles.buttons}>
          {hasReportees && (
            <AppButton
              buttonNeutral
              textType={TextType.SEMIBOLD}
              title={reporteesText(summary?.noOfReportees)}
              subject={userFullName}
              onPress={() => onViewMyReportees(reporteeItem)}
              containerStyle={styles.reportees}
              testID={`view-reportees-${userId}`}
            />
          )}
          {isCoachable && (
            <AppButton
              buttonNeutral
              textType={TextType.SEMIBOLD}
              title={CoachingHelper.getCoachingStatusText(
                {
                  isActionTaken: Boolean(summary?.isActionTaken),
                  isCoachingAccepted: summary?.isCoachingAccepted,
                },
                coach.coachNow,
              )}
              subject={userFullName}
              onPress={openCoaching}
              testID={`coach-${userId}`}
            />
          )}
        </View>
      )}
    </AnalyticsCard>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  top: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 4 },
  name: { color: Theme.TEXTCOLOR },
  other: { color: Theme.TEXTCOLORTWO },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 10 },
  reportees: { backgroundColor: Theme.ACCENTCOLOR },
});
