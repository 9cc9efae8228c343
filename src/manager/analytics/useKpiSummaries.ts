import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { MetricsAPIHelper } from '../MetricsAPIHelper';

/** The server wants a limit: this is more people than anybody manages. */
const EVERYBODY = 100_000;

/** The newest KPI results of a manager's people, by user id. Not loaded if the organisation shows no KPIs. */
export function useKpiSummaries(managerId: number, managerTypeId: number) {
  const summaries = useLoad({
    key: ['kpiSummaries', managerId, managerTypeId],
    load: async () => {
      const { summaryItems } = await MetricsAPIHelper.getKPIMetricsSummary(
        0,
        managerId,
        managerTypeId,
        EVERYBODY,
      );
      return new Map(summaryItems.map((item) => [item.userId, item]));
    },
    isEnabled: Boolean(ApplicationSettingsHelper.canShowMetrics),
  });
  useRefreshEvents(['userCoached', 'refreshOutdated'], summaries.refresh);
  return summaries;
}

export type KpiSummaries = ReturnType<typeof useKpiSummaries>;
