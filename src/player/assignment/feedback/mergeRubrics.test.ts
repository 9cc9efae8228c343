import { expect, it } from 'vitest';
import { mergeRubrics } from './mergeRubrics';

const element = (rubricId: number) => ({ rubricId, rubricDefinition: '', targetScore: 5, weightage: 50 });

it.each([
  [
    'by id, whatever their order',
    [
      { rubricId: 2, score: 4 },
      { rubricId: 1, score: 3 },
    ],
    [3, 4],
  ],
  ['by place when they have no id', [{ score: 3 }, { score: 4 }], [3, 4]],
  ['to nothing that has none', [{ rubricId: 2, score: 4 }], [undefined, 4]],
])('gives scores to their elements %s', (_, grades, expected) => {
  expect(mergeRubrics([element(1), element(2)], grades).map(({ score }) => score)).toEqual(expected);
});
