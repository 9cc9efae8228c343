import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { withQuery } from '../core/lib/withQuery';
import { expectReply } from '../core/requests/expectReply';
import { getJson } from '../core/requests/request';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';

/** The manager type to ask for when none is chosen. */
export const defaultKPIManagerTypeId = 1;

/** One person's newest KPI result. */
export interface MetricSummaryItem {
  userId: number;
  managerId?: number;
  isActionTaken?: boolean | null;
  isCoachingAccepted?: boolean;
  firstName?: string;
  lastName?: string;
  metricScore?: number | null;
  metricDate?: string | null;
  metricTimeStampId?: number;
  /** `metricTimeStampId`, as the newer KPI service spells it. */
  metricTimestampId?: number;
}

export interface CoachableItem extends MetricSummaryItem {
  noOfReportees: number;
  canBeCoached: boolean;
  /** How many of this person's own reportees can be coached. */
  noOfCoachingsByThisUser: number;
}

interface MetricsSummary<Item = MetricSummaryItem> {
  summaryItems: Item[];
}

interface MetricsSummaryPage extends MetricsSummary {
  /** Number of people who match, on all pages. */
  count: number;
  /** In the order of `summaryItems`, one entry for each. */
  userDefinedFieldValues?: any[];
  userDefinedFieldAllowedValues?: any[];
}

interface SummaryQuery {
  udfValues?: readonly unknown[];
  takeCount?: number;
  skipCount?: number;
  searchText?: string;
  metricRange?: readonly [least: number | null, most: number | null];
  fetchPriorityCoaching?: boolean;
  fetchUdfFilterValues?: boolean;
}

const isCoachable = ({ isActionTaken }: MetricSummaryItem) => isActionTaken !== true;

const ask = <Reply>(path: string, query: Record<string, unknown> = {}) =>
  expectReply(
    getJson<Reply | null>(
      AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.METRICS, withQuery(path, query)),
    ),
  );

/** KPI results of people, for their managers and for themselves. An empty reply is a failure. */
export const MetricsAPIHelper = {
  /** The people of one manager, each with the number of people whom they could coach themselves. */
  async getKPIMetricsSummary(
    userId = 0,
    managerId = 0,
    managerTypeId = defaultKPIManagerTypeId,
    takeCount = 1,
    skipCount = 0,
  ): Promise<MetricsSummary<CoachableItem>> {
    const query = { managerId, managerTypeId, userId, takeCount, skipCount };
    const reply = await ask<MetricsSummary>('api/metrics/getMetricsSummary', query);
    const all = reply.summaryItems ?? [];
    const teams = new Map<number, MetricSummaryItem[]>();
    for (const item of all) {
      const manager = Number(item.managerId);
      const team = teams.get(manager);
      if (team) team.push(item);
      else teams.set(manager, [item]);
    }
    const summaryItems = all
      .filter((item) => Number(item.managerId) === Number(managerId))
      .map((item) => {
        const team = teams.get(Number(item.userId)) ?? [];
        return {
          ...item,
          noOfReportees: team.length,
          canBeCoached: !item.isActionTaken,
          noOfCoachingsByThisUser: team.filter(isCoachable).length,
        };
      });
    return { ...reply, summaryItems };
  },

  async getKPIMetricsValueForUser(userId: number, takeCount = 1, skipCount = 0) {
    if (!userId) throw new Error('User Id not available');
    return ask<{ metricValues: any[] }>('api/metrics/getMetricValuesForUser', {
      userId,
      takeCount,
      skipCount,
    });
  },

  /** From the newer KPI service (`isKpiMetricV2`). */
  getLatestKpiForUsers: (userId: number = AppHelper.getAppUser().userId) =>
    ask<MetricsSummary>(`v1/api/kpi-scores/users/${urlPart(userId)}`),

  /** How many people can be coached. */
  getMetricsSummaryCountForUser: (managerTypeId = defaultKPIManagerTypeId, fetchPeerMetrics = true) =>
    ask<number>('api/metrics/GetMetricsSummaryCountForUser', {
      managerTypeId,
      fetchPeerMetrics: Boolean(ApplicationSettingsHelper.peerCoachingEnabled) && fetchPeerMetrics,
    }),

  getMetricsSummaryForUser: ({
    udfValues = [],
    takeCount = 10,
    skipCount = 0,
    searchText = '',
    metricRange: [minMetrix, maxMetrix] = [null, null],
    fetchPriorityCoaching = false,
    fetchUdfFilterValues = false,
  }: SummaryQuery = {}) =>
    ask<MetricsSummaryPage>('api/metrics/GetMetricsSummaryForUser', {
      managerTypeId: defaultKPIManagerTypeId,
      takeCount,
      skipCount,
      searchText,
      fetchPeerMetrics: Boolean(ApplicationSettingsHelper.peerCoachingEnabled),
      minMetrix,
      maxMetrix,
      fetchUdfFilterValues,
      fetchPriorityCoaching,
      ...(udfValues.length > 0 && { udfValues: JSON.stringify(udfValues) }),
    }),
};
