import { expect, it } from 'vitest';
import { UserDefinedField } from './UserDefinedField';

const allowedValues = [1, 2, 3].map((listItemId) => ({ listItemId, listItemValue: `value ${listItemId}` }));
const ids = (items: ({ listItemId: number } | undefined)[]) => items.map((item) => item?.listItemId);

it('finds list items by ids that are numbers or texts', () => {
  const field = new UserDefinedField({ fieldType: 'LIST', fieldValue: '2', values: ['3', 1], allowedValues });
  expect(field.isListType()).toBe(true);
  expect(ids(field.getListItemValueObjects)).toEqual([1, 3]);
  expect(
    ids([field.getAllowedValueObject('3'), field.getAllowedValueObject(), field.getAllowedValueObject(9)]),
  ).toEqual([3, 2, undefined]);
});
