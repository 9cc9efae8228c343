const MINUTE = 60;
const HOUR = 60 * MINUTE;

export const DateHelper = {
  /** In minutes, as UTC minus local time: -330 at UTC+05:30. */
  getTimeZoneOffset: (): number => new Date().getTimezoneOffset(),

  /** "45sec", "12min" or "3hrs", always rounded up. */
  getDurationWithReadableSuffix(seconds: number): string {
    if (seconds < MINUTE) return `${Math.ceil(seconds)}sec`;
    return seconds < HOUR ? `${Math.ceil(seconds / MINUTE)}min` : `${Math.ceil(seconds / HOUR)}hrs`;
  },
};
