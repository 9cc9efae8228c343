import { expect, it } from 'vitest';
import {
  noReporteeFilter,
  occurringFields,
  readReporteeFilter,
  reporteeFilterCategories,
} from './reporteeFilters';

const definitions = [
  {
    fieldId: 4,
    fieldName: 'Location',
    fieldType: 'List',
    allowedValues: [12, 13, 15].map((listItemId) => ({ listItemId, listItemValue: `Port ${listItemId}` })),
  },
  { fieldId: 5, fieldName: 'Note', fieldType: 'String' },
];

const categories = (...chosen: string[]) =>
  reporteeFilterCategories(
    occurringFields(definitions, [
      { field_Id: 5, filteredValues: [1] },
      { field_Id: 4, filteredValues: [15, 12] },
    ]),
  ).map((category) => ({
    ...category,
    options: category.options.map((one) => ({ ...one, isSelected: chosen.includes(one.label) })),
  }));

it('offers only values that occur among the reportees', () => {
  expect(categories().map(({ fieldName, options }) => [fieldName, options.length])).toEqual([
    ['Location', 2],
    ['By KPI', 2],
    ['By Coaching priority', 1],
  ]);
});

it.each([
  [[], noReporteeFilter],
  [['Below 5'], { ...noReporteeFilter, filterCount: 1, metrixRange: [0, 5] }],
  [['Below 5', 'Below 7 (Target)'], { ...noReporteeFilter, filterCount: 2, metrixRange: [0, 7] }],
  [
    ['Port 12', 'Port 15', 'Scored less than the Target'],
    {
      ...noReporteeFilter,
      filterCount: 3,
      canFetchPriorityCoaching: true,
      filteredUDFsByUser: [{ fieldId: 4, fieldValue: '12, 15' }],
    },
  ],
])('turns the chosen options %j into the request', (chosen, expected) => {
  expect(readReporteeFilter(categories(...chosen))).toEqual(expected);
});
