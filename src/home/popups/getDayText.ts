import { Utilities } from '../../core/utilities/Utilities';

/**
 * A date as "5 March 2024", in the device's time zone; empty for an invalid date. `day` formats the day of
 * the month.
 */
export function getDayText(moment: string, day: (date: number) => string = String): string {
  const date = new Date(moment);
  if (!moment || Number.isNaN(date.getTime())) return '';
  return `${day(date.getDate())} ${Utilities.getMonthString(date.getMonth())} ${date.getFullYear()}`;
}
