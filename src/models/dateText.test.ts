import { expect, it } from 'vitest';
import { dateText } from './dateText';

it.each([
  ['2024-03-05T15:07:09', '5 Mar 2024'],
  [new Date(2024, 2, 5), '5 Mar 2024'],
  ['0001-01-01T00:00:00', 'none'],
  ['0001-01-01T00:00:00Z', 'none'],
  ['soon', 'none'],
  [undefined, 'none'],
])('writes %s as %s', (value, text) => {
  expect(dateText(value, 'D MMM YYYY', 'none')).toBe(text);
});
