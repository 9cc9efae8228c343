import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
export interface PeriodOption {
  label: string;
  value: string;
}

export interface TimeRange {
  fromTimePeriod: string;
  toTimePeriod: string;
}

const firstMonths = ['Jan', 'Apr', 'Jul', 'Oct'];

/** All time, then the last four quarters, the newest first. */
export function _getQuarterOptionsForRadio(): PeriodOption[] {
  const { filter, peopleAnalytics } = CurrentLanguage.Language;
  const now = new Date();
  const current = now.getFullYear() * 4 + Math.floor(now.getMonth() / 3);
  const quarters = [0, 1, 2, 3].map((back) => {
    const year = Math.floor((current - back) / 4);
    const quarter = (current - back) % 4;
    return {
      label: `${firstMonths[quarter]} ${year} ${peopleAnalytics.toDate}`,
      value: `Q${quarter + 1}-${year}`,
    };
  });
  return [{ label: filter.allTime, value: 'lifetime' }, ...quarters];
}

/** From the start of the chosen quarter to the end of today. */
export function _getDateRangeFromValue(value?: string | null): TimeRange {
  const [, quarter, year] = /^Q([1-4])-(\d{4})$/.exec(value ?? '') ?? [];
  if (!quarter) return { fromTimePeriod: '', toTimePeriod: '' };
  const start = Date.UTC(Number(year), (Number(quarter) - 1) * 3);
  // East of UTC, a new quarter begins while the UTC date is still the day before: don't end before `start`.
  const lastDay = new Date(Math.max(Date.now(), start)).toISOString().slice(0, 10);
  return { fromTimePeriod: new Date(start).toISOString(), toTimePeriod: `${lastDay}T23:59:59.999Z` };
}
