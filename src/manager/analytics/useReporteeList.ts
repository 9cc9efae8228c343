import { useMemo } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { LoadingState } from '../../ui/lists/LoadingState';
import { type ReporteeRow, searchRows } from './reporteeRows';
import type { KpiSummaries } from './useKpiSummaries';

interface ReporteeListOptions {
  report: { data?: readonly ReporteeRow[]; loadingState: LoadingState; retry: () => unknown };
  kpis: KpiSummaries;
  canShowOnlyUsersToCoach: boolean;
  searchText: string;
}

/** Only the KPI results tell who can be coached. */
export const waitsForKpis = (canShowOnlyUsersToCoach: boolean, kpis: KpiSummaries) =>
  canShowOnlyUsersToCoach && Boolean(ApplicationSettingsHelper.canShowMetrics) && !kpis.data;

const none: ReporteeRow[] = [];

/** The people of a report: all that belong to it, and those that fit the search. */
export function useReporteeList({ report, kpis, canShowOnlyUsersToCoach, searchText }: ReporteeListOptions) {
  const { data } = report;
  const summaries = kpis.data;
  const rows = useMemo(() => {
    if (!data || !canShowOnlyUsersToCoach) return data ?? none;
    return data.filter(({ userId }) => summaries?.get(userId)?.canBeCoached);
  }, [data, summaries, canShowOnlyUsersToCoach]);
  const shown = useMemo(() => searchRows(rows, searchText, ({ userName }) => userName), [rows, searchText]);
  const { loadingState, retry } = waitsForKpis(canShowOnlyUsersToCoach, kpis) ? kpis : report;
  return { rows, shown, loadingState, retry };
}
