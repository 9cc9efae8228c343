import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { registry } from '../../../shell/registry';
import type { TimeRange } from './learningPeriods';
import { isQualitativeKpi, type KpiSummary } from './readTile';
import type { ProgressTile } from './tiles';

/** A tile that opens a full-screen widget can be pressed only if that widget exists. */
export const canPress = ({ enableOnPress, keyParams }: ProgressTile) =>
  enableOnPress === true &&
  (keyParams === undefined || registry.fullScreenWidgets()[keyParams]?.load !== undefined);

/** Params that make the managers' KPI report show the learner's own KPI. */
function reportParameters(tile: ProgressTile, kpi: KpiSummary, fieldValues: string[]) {
  if (tile.key !== 'kpiMetrics' && tile.key !== 'kpiMetricsV2') return {};
  const { firstName, lastName, userImage } = AppHelper.getAppUser();
  return {
    kpiMetricSummaryItem: {
      metricScore: tile.key === 'kpiMetrics' ? kpi.metricScore : kpi.kpiScore,
      metricDate: kpi.metricDate,
      canBeCoached: false,
      ...(tile.key === 'kpiMetricsV2' && { isQualitativeKpi: isQualitativeKpi(kpi) }),
    },
    reporteeItem: { userId: kpi.userId, userName: `${firstName} ${lastName}`, userImageUrl: userImage },
    preferredUDFsOfUser: fieldValues.join(', '),
    amIViewingMyMetric: true,
  };
}

function openMetricsCalendar(navigation: Navigation, userMetricsDetails: KpiSummary) {
  const user = AppHelper.getAppUser();
  navigateToScreen(navigation, RouteNames.MY_REPORTEE_WEB_VIEW, {
    postMessageType: 'reportview-data-response',
    pageToLoad: 'home_coaching',
    reportee: user,
    reportConfiguration: { reportId: 'kpi-metrics', userMetricsDetails },
    kpiConfiguration: { ...user.getKPIConfig(), isLearner: true },
    canCoachPeople: false,
    headerTitle: CurrentLanguage.Language.learningProgress.metricsCalendar,
  });
}

interface PressOptions {
  navigation: Navigation;
  /** The tile's title, as it is shown. */
  title: string;
  kpi: KpiSummary;
  fieldValues: string[];
  period: TimeRange;
}

/** Opens the screen behind a tile, for the chosen period. */
export function pressTile(tile: ProgressTile, options: PressOptions) {
  const { navigation, title, kpi, fieldValues, period } = options;
  if (tile.key === 'kpiMetricsV2') openMetricsCalendar(navigation, kpi);
  if (!tile.routeName) return;
  navigateToScreen(navigation, tile.routeName, {
    key: tile.keyParams,
    title,
    ...reportParameters(tile, kpi, fieldValues),
    ...period,
  });
}
