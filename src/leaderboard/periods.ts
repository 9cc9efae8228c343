import type { Dayjs } from 'dayjs';
import { dayjs } from '../core/dates/dayjs';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { leaderboardFilterValues } from '../ui/filters/leaderboardFilters';

/** Months count from 1. Zeros everywhere stand for all time. */
interface PeriodValue {
  fromYear?: number;
  fromMonth?: number;
  toYear?: number;
  toMonth?: number;
}

export interface Period {
  id: number;
  label: string;
  value: PeriodValue;
  isSelected: boolean;
  type?: string;
}

const THIS_QUARTER = 2;

/** The first month of the quarter, half-year or year around a date; `months` is its length. */
const partOf = (date: Dayjs, months: number) =>
  date.startOf('month').subtract(date.month() % months, 'month');

/** All periods as of today. In the filter sheet, the dates are on a second line, below the names. */
export function leaderBoardDateFilterOptions(isTwoLines = false): Period[] {
  const { filter, common } = CurrentLanguage.Language;
  const now = dayjs();

  const between = (from: Dayjs, months: number): PeriodValue => {
    const to = from.add(months - 1, 'month');
    return {
      fromYear: from.year(),
      fromMonth: from.month() + 1,
      toYear: to.year(),
      toMonth: to.month() + 1,
    };
  };
  const label = (name: string, range: string) => `${name}${isTwoLines ? '\n' : ' '}(${range})`;
  const running = (name: string, months: number) => {
    const from = partOf(now, months);
    return {
      label: label(name, `${from.format('DD MMM')} - ${common.todayText}`),
      value: between(from, months),
    };
  };
  const previous = (name: string, months: number) => {
    const from = partOf(now, months).subtract(months, 'month');
    const ends = months === 1 ? [from] : [from, from.add(months - 1, 'month')];
    return {
      label: label(name, ends.map((month) => month.format('MMM YY')).join(' - ')),
      value: between(from, months),
    };
  };
  return [
    { label: filter.lifetime, value: { fromYear: 0, fromMonth: 0, toYear: 0, toMonth: 0 } },
    running(filter.thisMonthFilter, 1),
    running(filter.thisQuarter, 3),
    running(filter.thisHalfYear, 6),
    running(filter.thisYear, 12),
    previous(filter.previousMonth, 1),
    previous(filter.previousQuarter, 3),
    previous(filter.previousHalfYear, 6),
    previous(filter.previousYear, 12),
    { label: filter.customRange, value: {}, type: leaderboardFilterValues.LEADERBOARD_CUSTOM_RANGE },
  ].map((period, id) => ({ ...period, id, isSelected: id === THIS_QUARTER }));
}

const monthText = (year = 0, month = 1) => dayjs(new Date(year, month - 1, 1)).format('MMM YYYY');

/** The text on the button that shows the chosen period. */
export function getPeriodText(period: Period | undefined): string {
  if (!period) return CurrentLanguage.Language.filter.selectTimePeriod;
  const text = period.label.replace('\n', ' ');
  if (!period.type) return text;
  const { fromYear, fromMonth, toYear, toMonth } = period.value;
  return `${text} (${monthText(fromYear, fromMonth)} - ${monthText(toYear, toMonth)})`;
}
