import { CurrentLanguage } from '../languages/CurrentLanguage';
import { fillTerms } from '../languages/fillTerms';

const MINUTE = 60;
const HOUR = 60 * MINUTE;

export const DateHelper = {
  /** The device's time zone as UTC minus local time, in minutes: -330 at UTC+05:30. */
  getTimeZoneOffset: (): number => new Date().getTimezoneOffset(),

  /** A duration as "45sec", "12min" or "3hrs", always rounded up. */
  getDurationWithReadableSuffix(seconds: number): string {
    const { roundedHours, roundedMinutes, roundedSeconds } = CurrentLanguage.Language.common;
    const rounded = (text: string, unit: number) => fillTerms(text, { count: Math.ceil(seconds / unit) });
    if (seconds < MINUTE) return rounded(roundedSeconds, 1);
    return seconds < HOUR ? rounded(roundedMinutes, MINUTE) : rounded(roundedHours, HOUR);
  },
};
