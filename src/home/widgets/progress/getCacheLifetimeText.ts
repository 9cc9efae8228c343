import { AppHelper } from '../../../core/AppHelper';
import { splitDuration } from '../../../core/dates/splitDuration';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';

/** How long the server caches its replies, in words: "1 hour 30 minutes". */
export function getCacheLifetimeText(): string {
  const { common } = CurrentLanguage.Language;
  const parts = splitDuration(Number(AppHelper.MicroServiceTypes.TTL_FOR_API_RESPONSE_CACHING) || 0);
  const words: [value: number, one: string, many: string][] = [
    [parts.years, common.year, common.years],
    [parts.months, common.month, common.months],
    [parts.days, common.dayText, common.daysText],
    [parts.hours, common.hourText, common.hoursText],
    [parts.minutes, common.minuteText, common.minutesText],
    [parts.seconds, common.secondText, common.secondsText],
  ];
  return words
    .filter(([value]) => value > 0)
    .map(([value, one, many]) => `${value} ${value === 1 ? one : many}`)
    .join(' ');
}
