import library, { type PluginFunc } from 'dayjs';
import arabic from 'dayjs/locale/ar';
import indianEnglish from 'dayjs/locale/en-in';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import duration from 'dayjs/plugin/duration';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTime from 'dayjs/plugin/relativeTime';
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
library.extend(relativeTime);
library.extend(utc);
library.extend(weekOfYear);
library.extend(plainYear);

// The package's Arabic calls noon morning.
const meridiem = (hour: number) => (hour < 12 ? 'ص' : 'م');
library.locale({ ...arabic, meridiem } as ILocale, undefined, true);
library.locale(indianEnglish, undefined, true);
dateLocale.onChange((locale) => library.locale(locale));

/** The date library with what the app's patterns need. Its locale follows the current language. */
export const dayjs = library;
