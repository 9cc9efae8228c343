import { expect, it } from 'vitest';
import { getSortedElements } from './orderElements';

it('puts the elements of a journey in order and leaves out items without a record', () => {
  const reply = {
    learningItems: [
      { learningItemId: '7', orderNo: 3 },
      { learningItemId: 'c1', orderNo: 1 },
      { learningItemId: 9, orderNo: 4 },
      { learningItemId: 404, orderNo: 2 },
    ],
    artifacts: [
      { id: 'c1', title: 'Article' },
      { id: '7', title: 'Hidden' },
    ],
    modules: [{ id: 7, name: 'Module', moduleType: 1 }],
    ojts: [{ ojtId: 9, ojtName: 'Training' }],
  };
  const elements = getSortedElements(reply);
  expect(elements.map(({ orderNo, element }) => [orderNo, element.name ?? element.title])).toEqual([
    [1, 'Article'],
    [3, 'Module'],
    [4, 'Training'],
  ]);
});
