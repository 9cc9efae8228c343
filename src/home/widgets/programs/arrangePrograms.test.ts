import { expect, it } from 'vitest';
import { arrangePrograms } from './arrangePrograms';

const records = ['beta', 'Alpha', 'gamma', 'delta'].map((name, index) => ({ name, programId: index + 1 }));
const scores = [
  [1, 80],
  [1, 60],
  [1, 0],
  [2, 90],
  [3, 0],
].map(([programId, skillScore]) => ({ programId, skillScore }));

it.each([
  [undefined, ['Alpha 90', 'beta 70', 'delta', 'gamma']],
  ['score', ['beta 70', 'Alpha 90', 'delta', 'gamma']],
])('orders programs by %s', (sortOrder, expected) => {
  const arranged = arrangePrograms(records, scores, sortOrder);
  expect(arranged.map(({ name, programScore = '' }) => `${name} ${programScore}`.trim())).toEqual(expected);
});
