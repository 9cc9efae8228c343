// Comparisons for `sort`.

import { isEmptyDate } from '../dates/isEmptyDate';

export type Compare<Row> = (first: Row, second: Row) => number;

export const reversed =
  <Row>(compare: Compare<Row>): Compare<Row> =>
  (first, second) =>
    compare(second, first);

export const byText =
  (field: string): Compare<any> =>
  (first, second) =>
    String(first[field] ?? '').localeCompare(String(second[field] ?? ''));

const timeOf = (date: unknown) => (isEmptyDate(date) ? Number.NaN : new Date(date as string).getTime());

/** Rows without a date come last in both directions. */
export const byDate =
  (field: string, direction: 1 | -1 = 1): Compare<any> =>
  (first, second) => {
    const times = [first, second].map((row) => timeOf(row[field]));
    const [isUndated, isOtherUndated] = times.map(Number.isNaN);
    if (isUndated || isOtherUndated) return Number(isUndated) - Number(isOtherUndated);
    return (times[0] - times[1]) * direction;
  };
