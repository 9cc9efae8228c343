import { AppHelper } from '../../../core/AppHelper';
import { getRoundedTimeAndUnit, kpiResultText } from '../../../core/display/roundedValues';
import { readList, readNumeric, readRecord } from '../../../core/lib/readValues';
import { type ProgressTile, ScorecardTypes } from './tiles';

/**
 * The learner's latest KPI result. Version 2 of the KPIs fills `kpiScore` and `metricName` instead of
 * `metricScore`.
 */
export interface KpiSummary {
  userId?: number;
  metricScore?: number | null;
  metricDate?: string | null;
  kpiScore?: number | string | null;
  metricName?: string;
  /** An object, or its JSON text. */
  conditionMetaData?: { metricOptionTargetId?: unknown[] } | string | null;
}

/** The loaded data that the tiles take their values from. */
export interface ProgressData {
  learningProgress: Record<string, any>;
  myKpiMetricSummaryItem: KpiSummary;
  roleScore: number;
  availableScoreCardTypes: number[];
  walletBalance: number;
}

export interface TileReading {
  /** What the tile shows; null when it has no value. */
  value: string | null;
  unit?: string;
  title: string;
  /** The result of the KPI is a word, not a number. */
  isQualitative?: boolean;
}

type Reader = (data: ProgressData, tile: ProgressTile) => unknown;

const HIDDEN = Symbol('hidden');
const unlessNull = (value: unknown) => value ?? HIDDEN;
const needsScorecard =
  (type: number): Reader =>
  ({ availableScoreCardTypes }) =>
    availableScoreCardTypes.includes(type) ? undefined : HIDDEN;

/** How to read tiles whose value is not simply one of the learning statistics. */
const readers: Record<string, Reader | undefined> = {
  viewScorecard: needsScorecard(ScorecardTypes.TYPE_1),
  viewLapScorecard: needsScorecard(ScorecardTypes.TYPE_2),
  currentUserRank: ({ learningProgress: { userRank, currentUserRank } }) =>
    [userRank, currentUserRank].some((rank) => readNumeric(rank) === -1) ? HIDDEN : currentUserRank,
  kpiMetrics: ({ myKpiMetricSummaryItem }) => unlessNull(myKpiMetricSummaryItem.metricScore),
  kpiMetricsV2: ({ myKpiMetricSummaryItem }) => unlessNull(myKpiMetricSummaryItem.kpiScore),
  roleScore: ({ roleScore }) => roleScore || HIDDEN,
  learnerWalletBalance: ({ walletBalance }) => walletBalance,
};

function rawValue(tile: ProgressTile, data: ProgressData): unknown {
  const value = readers[tile.key]?.(data, tile);
  if (value === HIDDEN) return HIDDEN;
  if (tile.metaDataKey) {
    return AppHelper.getAppUser().metaInformation?.[AppHelper.getFormattedFieldKey(tile.metaDataKey)];
  }
  if (readers[tile.key]) return value;
  return tile.isCount ? tile.count : readNumeric(data.learningProgress[tile.key]);
}

const isNothing = (value: unknown) =>
  value === undefined || typeof value === 'object' || value === '' || value === false || Number.isNaN(value);

export const isQualitativeKpi = ({ conditionMetaData }: KpiSummary) =>
  readList(readRecord(conditionMetaData).metricOptionTargetId).length > 0;

/** What a tile shows; null if it has to be hidden. */
export function readTile(tile: ProgressTile, data: ProgressData): TileReading | null {
  const { key, title, title_n = title } = tile;
  const raw = rawValue(tile, data);
  if (raw === HIDDEN || (tile.hideWhenZero && raw === 0)) return null;
  if (isNothing(raw)) return { value: null, title };
  if (tile.isTime) {
    const { roundedTimeSpent, timeSpentUnitText } = getRoundedTimeAndUnit(raw as number);
    return { value: roundedTimeSpent, unit: timeSpentUnitText, title };
  }
  const kpi = data.myKpiMetricSummaryItem;
  if (key === 'kpiMetricsV2' && isQualitativeKpi(kpi)) {
    return { value: String(raw), title: kpi.metricName ?? '', isQualitative: true };
  }
  if (key === 'kpiMetricsV2') {
    return { value: kpiResultText(raw), title: kpi.metricName ?? '' };
  }
  return {
    value: key === 'kpiMetrics' ? kpiResultText(raw) : String(raw),
    title: Number(raw) > 1 ? title_n : title,
  };
}
