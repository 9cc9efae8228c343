import { expect, test } from 'vitest';
import { DateHelper } from './DateHelper';

test.each([
  [0, '0sec'],
  [59.2, '60sec'],
  [60, '1min'],
  [61, '2min'],
  [3599, '60min'],
  [3600, '1hrs'],
  [3601, '2hrs'],
])('writes %d seconds as %s', (seconds, text) => {
  expect(DateHelper.getDurationWithReadableSuffix(seconds)).toBe(text);
});
