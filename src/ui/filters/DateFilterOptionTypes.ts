import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { StringTable } from '../../core/languages/en';

type FilterText = keyof {
  [Key in keyof StringTable['filter'] as StringTable['filter'][Key] extends string ? Key : never]: true;
};

const options = {
  YESTERDAY: [1, 'Yesterday', 'yesterdayText'],
  TODAY: [2, 'Today', 'todayText'],
  TOMORROW: [3, 'Tomorrow', 'tomorrowText'],
  LAST_7_DAYS: [4, 'Last 7 days', 'last7DaysText'],
  LAST_30_DAYS: [5, 'Last 30 days', 'last30DaysText'],
  LAST_90_DAYS: [6, 'Last 90 days', 'last90DaysText'],
  LAST_180_DAYS: [7, 'Last 180 days', 'last180DaysText'],
  LAST_365_DAYS: [8, 'Last 365 days', 'last365DaysText'],
  GREATER_THAN_365_DAYS_AGO: [9, '> 365 days ago', 'greaterThan365DaysAgoText'],
  NEXT_7_DAYS: [10, 'Next 7 days', 'next7DaysText'],
  NEXT_30_DAYS: [11, 'Next 30 days', 'next30DaysText'],
  NEXT_90_DAYS: [12, 'Next 90 days', 'next90DaysText'],
  NEXT_180_DAYS: [13, 'Next 180 days', 'next180DaysText'],
  NEXT_365_DAYS: [14, 'Next 365 days', 'next365DaysText'],
  GREATER_THAN_365_DAYS: [15, '> 365 days', 'greaterThan365DaysText'],
  PAST_DUE_DATE: [-1, 'Past Due Date', 'pastDueDateText'],
} as const satisfies Record<string, readonly [type: number, key: string, text: FilterText]>;

type Member = keyof typeof options;

const column = <Index extends 0 | 1>(index: Index) =>
  Object.fromEntries(Object.entries(options).map(([member, option]) => [member, option[index]])) as {
    readonly [Key in Member]: (typeof options)[Key][Index];
  };

const dateType = column(0);
const dateKey = column(1);

/** The periods that filters offer. Servers name them by number or by their English words. */
export const DateFilterOptionTypes = {
  dateType,
  dateKey,
  /** The label for a value of `table`; undefined if the table doesn't contain it. */
  getDateFilterOptionLabel(value: unknown, table: typeof dateType | typeof dateKey): string | undefined {
    const member = (Object.keys(options) as Member[]).find((name) => table[name] === value);
    return member && CurrentLanguage.Language.filter[options[member][2]];
  },
};
