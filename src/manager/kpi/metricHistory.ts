import { dayjs } from '../../core/dates/dayjs';

export interface MetricValue {
  metricId: number;
  metricName: string;
  metricUnit?: string | null;
  metricTarget?: number | string | null;
  metricValue?: number | string | null;
  metricDate: string;
}

interface TotalScore {
  metricScore?: number | string | null;
  metricDate?: string | null;
}

export interface ReportWeek {
  date: string;
  /** Week of the year, counted as usual in the current language. */
  number: number;
  /** Null if the server has no total for that week. */
  total: number | string | null;
  /** The week's values, by metric name. */
  values: Record<string, MetricValue['metricValue']>;
}

/** Stands for the total where the graph's series are told apart by metric id. */
export const TOTAL = -1;

const firstOf = <Item>(items: readonly Item[], keyOf: (item: Item) => unknown) => {
  const seen = new Set<unknown>();
  return items.filter((item) => !seen.has(keyOf(item)) && seen.add(keyOf(item)));
};

/** The weeks for the table and the graph, newest first. */
export function metricHistory(given: readonly MetricValue[], totals: readonly TotalScore[]) {
  const metricValues = given.filter(({ metricDate }) => metricDate);
  const dates = [...new Set(metricValues.map(({ metricDate }) => metricDate))].sort().reverse();
  const weeks = dates.map((date): ReportWeek => {
    const own = firstOf(
      metricValues.filter(({ metricDate }) => metricDate === date),
      ({ metricName }) => metricName,
    );
    return {
      date,
      number: dayjs(date.slice(0, 10), 'YYYY-MM-DD').week(),
      total: totals.find(({ metricDate }) => metricDate === date)?.metricScore ?? null,
      values: Object.fromEntries(own.map(({ metricName, metricValue }) => [metricName, metricValue])),
    };
  });
  return { metrics: firstOf(metricValues, ({ metricId }) => metricId), weeks };
}

/** A metric's values for the graph, one for each week, or null. Without a name, the totals. */
export function seriesOf(weeks: readonly ReportWeek[], metricName?: string): (number | null)[] {
  return weeks.map(({ total, values }) => {
    const value = metricName === undefined ? total : values[metricName];
    const number = value === null || value === undefined || value === '' ? Number.NaN : Number(value);
    return Number.isFinite(number) ? number : null;
  });
}

/** Numbers for the graph's axis, rounded so that they enclose all values: 2, 4, 6, 8. */
export function ticksOf(values: readonly number[], wanted = 5): number[] {
  const [least, most] = [Math.min(...values), Math.max(...values)];
  const span = most - least || Math.abs(most) || 1;
  const rough = span / (wanted - 1);
  const power = 10 ** Math.floor(Math.log10(rough));
  const step = power * ([1, 2, 2.5, 5].find((one) => one * power >= rough) ?? 10);
  const first = Math.floor(least / step);
  const last = Math.max(Math.ceil(most / step), first + 1);
  return Array.from({ length: last - first + 1 }, (_, index) =>
    Number(((first + index) * step).toPrecision(12)),
  );
}
