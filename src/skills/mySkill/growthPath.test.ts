import { expect, it } from 'vitest';
import { doneAfter, type Growth, levelWithPercentage } from './growthPath';

const growth = (
  initialProficiencyLevel: number,
  currentProficiencyLevel: number,
  progressPercentage = 40,
) => ({
  initialProficiencyLevel,
  currentProficiencyLevel,
  progressPercentage,
});

it.each<[string, Growth, number[], number | undefined]>([
  ['half way', growth(1, 3), [100, 100, 40, 0, 0], 3],
  ['begun above the lowest level', growth(2, 3), [0, 100, 40, 0, 0], 3],
  ['at the top', growth(1, 5), [100, 100, 100, 100, 100], 4],
  ['at the top from the start', growth(5, 5), [0, 0, 0, 0, 100], undefined],
  ['hardly begun', growth(1, 1, 0.5), [0.5, 0, 0, 0, 0], undefined],
])('fills the learner’s path: %s', (_, progress, filled, beside) => {
  expect([1, 2, 3, 4, 5].map((level) => doneAfter(level, progress))).toEqual(filled);
  expect(levelWithPercentage(progress)).toBe(beside);
});
