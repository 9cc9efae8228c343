import { afterEach, expect, test } from 'vitest';
import { DateFormatHelper } from './DateFormatHelper';
import { dayjs } from './dayjs';

afterEach(() => {
  dayjs.locale('en-in');
});

const { formatDate, formatSecondsToText } = DateFormatHelper;
const date = '2024-03-05T15:07:09';

test.each([
  [undefined, '2024-03-05'],
  ['MMM Do, YYYY [at] hh:mm A', 'Mar 5th, 2024 at 03:07 PM'],
  ['MMM DD, Y hh:mm A', 'Mar 05, 2024 03:07 PM'],
  ['[Y] Do MMMM, YY h:mma', 'Y 5th March, 24 3:07pm'],
  ['DD-MMM-YYYY', '05-Mar-2024'],
])('formats a date with the pattern %s', (pattern, text) => {
  expect(formatDate(date, pattern)).toBe(text);
});

test('in Arabic, months have Arabic names and noon counts as afternoon', () => {
  dayjs.locale('ar');
  expect(formatDate('2024-03-05T12:00:00', 'D MMMM hh:mm A')).toBe('5 مارس 12:00 م');
  expect(formatDate('2024-03-05')).toBe('2024-03-05');
});

test('a date that cannot be read is shown as invalid', () => {
  expect(formatDate(null)).toBe(formatDate('soon'));
  expect(formatDate('soon')).toMatch(/invalid/i);
});

test.each([
  [0, ''],
  [1, '1 sec '],
  [120, '2 mins '],
  [3661, '1 hr 1 min 1 sec '],
  [30 * 86_400, '30 days '],
  [31 * 86_400, '1 month '],
  [366 * 86_400, '1 year '],
])('writes %i seconds in words', (seconds, text) => {
  expect(formatSecondsToText(seconds)).toBe(text);
});

test('server times are UTC unless they name a zone', () => {
  const moment = Date.UTC(2024, 2, 5, 10);
  for (const text of [
    '2024-03-05T10:00:00',
    '2024-03-05 10:00',
    '2024-03-05T10:00:00Z',
    '2024-03-05T15:30:00+05:30',
  ]) {
    expect(DateFormatHelper.convertUTCToCurrentTimeZone(text).getTime()).toBe(moment);
  }
});
