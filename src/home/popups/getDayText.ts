import { Utilities } from '../../core/utilities/Utilities';

/** "5 March 2024", on this device's calendar; nothing for what is no date. `day` may write the day itself. */
export function getDayText(moment: string, day: (date: number) => string = String): string {
  const date = new Date(moment);
  if (!moment || Number.isNaN(date.getTime())) return '';
  return `${day(date.getDate())} ${Utilities.getMonthString(date.getMonth())} ${date.getFullYear()}`;
}
