import { createContext } from 'react';

export interface KpiMetricSummaryItem {
  metricScore?: number | string | null;
  metricDate?: string | null;
  canBeCoached?: boolean;
}

/** The values of profile fields go along, under the ids of their fields. */
export interface ReporteeItem {
  userId: number;
  userName: string;
  userFullName?: string;
  userImageUrl?: string;
}

interface MetricsReport {
  kpiMetricSummaryItem: KpiMetricSummaryItem;
  reporteeItem: ReporteeItem;
  amIViewingMyMetric: boolean;
}

/** Whose KPI report is open. */
export const MetricsReportContext = createContext<MetricsReport>({} as MetricsReport);
