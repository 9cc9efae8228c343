import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import type { KpiMetricSummaryItem, ReporteeItem } from './MetricsReportContext';

declare module '../../shell/routes' {
  interface Routes {
    METRICS_VIEW: {
      kpiMetricSummaryItem?: KpiMetricSummaryItem;
      reporteeItem: ReporteeItem;
      /** The person's profile fields as one line. By default, those that the leaderboard shows. */
      preferredUDFsOfUser?: string;
      amIViewingMyMetric?: boolean;
    };
  }
}

/** The figures of a person's work, week by week (`canShowMetrics`). */
export const kpi: Feature = {
  screens: {
    METRICS_VIEW: {
      load: async () => (await import('./MetricsView')).MetricsView,
      header: stackHeader({ titleParam: 'headerTitle', text: ({ metrics }) => metrics.kpi }),
      isColumn: true,
    },
  },
};
