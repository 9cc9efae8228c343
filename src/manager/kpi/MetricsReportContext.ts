import { createContext } from 'react';

export interface KpiMetricSummaryItem {
  metricScore?: number | string | null;
  metricDate?: string | null;
  canBeCoached?: boolean;
}

/** The record also has the person's profile fields, with field ids as keys. */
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

/** The person whose KPI report is open, for all parts of the report. */
export const MetricsReportContext = createContext<MetricsReport>({} as MetricsReport);
