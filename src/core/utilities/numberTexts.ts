import { minuteClock } from '../dates/clockTexts';
import { splitDuration } from '../dates/splitDuration';

const special =
  'zeroth first second third fourth fifth sixth seventh eighth ninth tenth eleventh twelfth thirteenth fourteenth fifteenth sixteenth seventeenth eighteenth nineteenth'.split(
    ' ',
  );
const deca = ['twent', 'thirt', 'fort', 'fift', 'sixt', 'sevent', 'eight', 'ninet'];
const months = 'January February March April May June July August September October November December'.split(
  ' ',
);

export const numberTexts = {
  special,
  deca,

  /** Such as "04:09"; an hour and more is written in minutes. */
  formatToTimeString: (milliseconds: number): string => minuteClock(Math.round(milliseconds / 1000)),

  /** The English ordinal word for a number from 0 to 99, such as "twenty-first". */
  stringifyNumber(value: number): string {
    if (value < 20) return special[value];
    const tens = deca[Math.floor(value / 10) - 2];
    return value % 10 === 0 ? `${tens}ieth` : `${tens}y-${special[value % 10]}`;
  },

  getMinutesString: (value: number): string => `${value} ${value === 1 ? 'minute' : 'minutes'}`,
  getSecondsString: (value: number): string => `${value} ${value === 1 ? 'second' : 'seconds'}`,

  convertSecondsToDuration(seconds: number) {
    const { years, months, days, hours, minutes, seconds: rest } = splitDuration(seconds);
    return { h: hours, m: minutes, s: rest, y: years, mon: months, d: days };
  },

  /** The English name of a month; January is 0. */
  getMonthString: (month: number): string => months[month] ?? '',
};
