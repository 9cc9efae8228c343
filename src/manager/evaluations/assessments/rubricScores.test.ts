import { expect, it } from 'vitest';
import { scoreOf } from './rubricScores';

it.each([
  ['7', 7],
  ['٧', 7],
  ['۱۰', 10],
  ['१', 1],
  ['\u200f7', 7],
  ['٠', '0'],
  ['', ''],
  ['١١', undefined],
  ['-1', undefined],
  ['a', undefined],
])('of at most 10 points, %j is the score %j', (typed, score) => expect(scoreOf(typed, 10)).toBe(score));
