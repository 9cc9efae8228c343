import type { Dayjs } from 'dayjs';
import { dayjs } from '../core/dates/dayjs';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';

export interface TimePeriodOption {
  key: string;
  label: string;
}

export interface DateRange {
  /** An empty text means no limit. */
  fromTimePeriod: string;
  toTimePeriod: string;
}

export const TIME_PERIODS_KEY = {
  ALL_TIME: 'all_time',
  CURRENT_MONTH: 'current_month',
  LAST_MONTH: 'last_month',
  LAST_QUARTER: 'last_quarter',
} as const;

const QUARTER_TO_DATE = /^q([1-4])_(\d{4})_to_date$/;
const firstMonths = ['Jan', 'Apr', 'Jul', 'Oct'];

const startOfQuarter = (year: number, quarter: number) => dayjs(new Date(year, quarter * 3, 1));
const thisQuarter = () => startOfQuarter(dayjs().year(), Math.floor(dayjs().month() / 3));

const rangeOf = (from: Dayjs, to: Dayjs): DateRange => ({
  fromTimePeriod: from.startOf('day').toISOString(),
  toTimePeriod: to.endOf('day').toISOString(),
});

const endOfQuarter = (start: Dayjs) => start.add(2, 'month').endOf('month');

/** The dates of a module to which a time period can apply. */
export const dateApplicableOptions = () => {
  const { peopleAnalytics, terms } = CurrentLanguage.Language;
  return [
    { key: 0, label: terms.all },
    { key: 1, label: peopleAnalytics.ModuleEnrollmentDate },
    { key: 2, label: peopleAnalytics.ModuleCompletionDate },
  ];
};

const quarterOption = (start: Dayjs): TimePeriodOption => {
  const quarter = start.month() / 3;
  return {
    key: `q${quarter + 1}_${start.year()}_to_date`,
    label: `${firstMonths[quarter]} ${start.year()} ${CurrentLanguage.Language.peopleAnalytics.toDate}`,
  };
};

export function getTimePeriodOptionsWithQuarters(): TimePeriodOption[] {
  const { allTime, currentMonth, lastMonth, lastQuarter } =
    CurrentLanguage.Language.peopleAnalytics.timePeriodOptions;
  return [
    { key: TIME_PERIODS_KEY.ALL_TIME, label: allTime },
    { key: TIME_PERIODS_KEY.CURRENT_MONTH, label: currentMonth },
    { key: TIME_PERIODS_KEY.LAST_MONTH, label: lastMonth },
    { key: TIME_PERIODS_KEY.LAST_QUARTER, label: lastQuarter },
    ...[0, 3, 6, 9].map((months) => quarterOption(thisQuarter().subtract(months, 'month'))),
  ];
}

/** The option for the current quarter. */
export function getCurrentQuarterLabel(options: readonly TimePeriodOption[]): TimePeriodOption {
  const { label } = quarterOption(thisQuarter());
  return (
    options.find((option) => option.label === label) ??
    options.find(({ key }) => key === TIME_PERIODS_KEY.ALL_TIME) ??
    options[0]
  );
}

export function getDateRangeFromKey(key: string): DateRange {
  const now = dayjs();
  const lastMonth = now.startOf('month').subtract(1, 'month');
  const lastQuarter = thisQuarter().subtract(3, 'month');
  switch (key) {
    case TIME_PERIODS_KEY.CURRENT_MONTH:
      return rangeOf(now.startOf('month'), now);
    case TIME_PERIODS_KEY.LAST_MONTH:
      return rangeOf(lastMonth, lastMonth.endOf('month'));
    case TIME_PERIODS_KEY.LAST_QUARTER:
      return rangeOf(lastQuarter, endOfQuarter(lastQuarter));
  }
  const [, quarter, year] = QUARTER_TO_DATE.exec(key) ?? [];
  return quarter
    ? rangeOf(startOfQuarter(Number(year), Number(quarter) - 1), now)
    : { fromTimePeriod: '', toTimePeriod: '' };
}

export const getCurrentQuarterDateRange = () => rangeOf(thisQuarter(), endOfQuarter(thisQuarter()));
