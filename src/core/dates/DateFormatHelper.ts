import type { ConfigType, Dayjs } from 'dayjs';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { dayjs } from './dayjs';
import { type DurationParts, splitDuration } from './splitDuration';

function units(): [part: keyof DurationParts, one: string, many: string][] {
  const { artifact, common } = CurrentLanguage.Language;
  return [
    ['years', common.year, common.years],
    ['months', common.month, common.months],
    ['days', common.dayText, common.daysText],
    ['hours', artifact.hrText, artifact.hrsText],
    ['minutes', artifact.minText, artifact.minsText],
    ['seconds', artifact.secText, artifact.secsText],
  ];
}

export class DateFormatHelper {
  /** A server's time, which is UTC unless it names its zone, as a point in time. */
  static convertUTCToCurrentTimeZone(date: string): Date {
    return dayjs.utc(date).toDate();
  }

  /** Formats a date; without one, the current moment. */
  static formatDate(date?: ConfigType, format = 'YYYY-MM-DD'): string {
    return dayjs(date).format(format);
  }

  /** A duration in words, such as "1 hr 2 mins ", with a blank at the end. */
  static formatSecondsToText(seconds: number): string {
    const parts = splitDuration(seconds);
    return units()
      .filter(([part]) => parts[part] > 0)
      .map(([part, one, many]) => `${parts[part]} ${parts[part] === 1 ? one : many} `)
      .join('');
  }

  static getDueDate(date: ConfigType, days: number): Dayjs {
    return dayjs(date).add(days, 'day');
  }
}
