import library, { type PluginFunc } from 'dayjs';
import arabic from 'dayjs/locale/ar';
import indianEnglish from 'dayjs/locale/en-in';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import duration from 'dayjs/plugin/duration';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTimes from 'dayjs/plugin/relativeTime';
import utc from 'dayjs/plugin/utc';
import weekOfYear from 'dayjs/plugin/weekOfYear';
import { dateLocale } from './dateLocale';

/** Adds the pattern "Y": the year without leading zeros. */
const plainYear: PluginFunc = (_, Dayjs) => {
  const { format } = Dayjs.prototype;
  Dayjs.prototype.format = function (pattern) {
    const known = pattern?.replace(/\[[^\]]*]|Y+/g, (token) => (token === 'Y' ? `[${this.year()}]` : token));
    return format.call(this, known);
  };
};

library.extend(advancedFormat);
library.extend(customParseFormat);
library.extend(duration);
library.extend(localizedFormat);
library.extend(relativeTimes);
library.extend(utc);
library.extend(weekOfYear);
library.extend(plainYear);

/** Arabic words for a number of things: one form for two, one for three to ten, one for more. */
const counted = (two: string, few: string, many: string) => (count: number) =>
  count === 2 ? two : `${count} ${count <= 10 ? few : many}`;

// The package's Arabic uses the form for three to ten with every number, and calls noon morning.
const relativeTime = {
  ...arabic.relativeTime,
  s: 'ثوانٍ',
  mm: counted('دقيقتين', 'دقائق', 'دقيقة'),
  hh: counted('ساعتين', 'ساعات', 'ساعة'),
  dd: counted('يومين', 'أيام', 'يومًا'),
  MM: counted('شهرين', 'أشهر', 'شهرًا'),
  yy: counted('عامين', 'أعوام', 'عامًا'),
};
const meridiem = (hour: number) => (hour < 12 ? 'ص' : 'م');
library.locale({ ...arabic, relativeTime, meridiem } as unknown as ILocale, undefined, true);
library.locale(indianEnglish, undefined, true);
dateLocale.onChange((locale) => library.locale(locale));

/** The date library with everything that the app's patterns need. Its locale follows the current language. */
export const dayjs = library;
