import { createContext } from 'react';

export interface KpiMetricSummaryItem {
  metricScore?: number | string | null;
  metricDate?: string | null;
  canBeCoached?: boolean;
  [field: string]: any;
}

export interface ReporteeItem {
  userId: number;
  userName: string;
  userImageUrl?: string;
  /** The values of profile fields stand under the ids of their fields. */
  [field: string]: any;
}

interface MetricsReport {
  kpiMetricSummaryItem: KpiMetricSummaryItem;
  reporteeItem: ReporteeItem;
  amIViewingMyMetric: boolean;
}

/** Whose KPI report is open. */
export const MetricsReportContext = createContext<MetricsReport>({} as MetricsReport);
