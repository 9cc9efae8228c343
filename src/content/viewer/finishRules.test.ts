import { expect, it } from 'vitest';
import { type ItemState, isEarly, mayFinish } from './finishRules';

const state = (more: Partial<ItemState>): ItemState => ({
  artifactType: 'article',
  totalTime: 0,
  estimatedDurationInSecs: 1000,
  isReported: true,
  isWatched: false,
  ...more,
});

it.each([
  [{}, true],
  [{ isReported: false }, false],
  [{ artifactType: 'podcast', totalTime: 749 }, false],
  [{ artifactType: 'podcast', totalTime: 750 }, true],
  [{ artifactType: 'podcast', totalTime: 900, isReported: false }, false],
  [{ artifactType: 'video', totalTime: 5000 }, false],
  [{ artifactType: 'video', isWatched: true }, true],
])('can be finished: %o', (more, expected) => {
  expect(mayFinish(state(more))).toBe(expected);
});

it.each([
  [{ totalTime: 499 }, true],
  [{ totalTime: 500 }, false],
  [{ estimatedDurationInSecs: undefined }, false],
  [{ artifactType: 'podcast', totalTime: 1 }, false],
])('asks whether the learner is really done: %o', (more, expected) => {
  expect(isEarly(state(more))).toBe(expected);
});
