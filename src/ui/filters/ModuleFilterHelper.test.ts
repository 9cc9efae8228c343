import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Module } from '../../models/module/Module';
import type { FilterCategory } from './FilterCategory';
import { ModuleFilterHelper } from './ModuleFilterHelper';

const TODAY = new Date(2025, 2, 31, 15);
const daysFromToday = (days: number) => new Date(2025, 2, 31 + days, 9);

beforeEach(() => {
  vi.useFakeTimers({ now: TODAY });
});
afterEach(() => vi.useRealTimers());

const tagged = (...tags: [name: string, isPrimary: boolean][]) => ({
  discoverabilityData: { moduleTags: tags.map(([tagName, isPrimary]) => ({ tagName, isPrimary })) },
});

const choose = (categories: FilterCategory[], key: string, ...values: unknown[]) =>
  categories.map((category) => ({
    ...category,
    options: category.options.map((option) => ({
      ...option,
      isSelected: option.isSelected || (category.key === key && values.includes(option.value)),
    })),
  }));

const valuesOf = ([category]: FilterCategory[]) => category?.options.map(({ value }) => value);

it('without items, offers only the categories with fixed options', () => {
  const keys = ['moduleStatus', 'publishDate', 'moduleDueDate', 'primaryTags'];
  const categories = ModuleFilterHelper.getFilterOptionsFromModules([], keys);
  expect(categories.map(({ key }) => key)).toEqual(keys.slice(0, 3));
});

it('offers "None" whenever there are tags, and then shows only untagged items', () => {
  const modules = [tagged(['C', true], ['A', true]), tagged(['x', false]), {}];
  const categories = ModuleFilterHelper.getFilterOptionsFromModules(modules, ['primaryTags']);
  expect(valuesOf(categories)).toEqual(['A', 'C', 'None']);
  const filter = (...values: string[]) =>
    ModuleFilterHelper.getFilteredModules(choose(categories, 'primaryTags', ...values), modules, [
      'primaryTags',
    ]).modules;
  expect(filter('A')).toEqual([modules[0]]);
  expect(filter('A', 'None')).toEqual([modules[2]]);
});

describe('days', () => {
  const passing = (key: string, module: object) => {
    const options = ModuleFilterHelper.getFilterOptionsFromModules([], [key])[0].options;
    return options.flatMap(({ label, value }) => {
      const chosen = choose(ModuleFilterHelper.getFilterOptionsFromModules([], [key]), key, value);
      return ModuleFilterHelper.getFilteredModules(chosen, [module], [key]).modules.length ? label : [];
    });
  };

  it.each([
    [
      'moduleDueDate',
      0,
      ['Overdue', 'All due dates', 'Due today', 'Due within a week', 'Due within a month'],
    ],
    ['moduleDueDate', -1, ['Overdue']],
    ['publishDate', -30, ['Enrolled within the last month', 'Enrolled more than a month ago']],
    [
      'publishDate',
      -1,
      ['Enrolled yesterday', 'Enrolled within the last week', 'Enrolled within the last month'],
    ],
  ])('%s %i days from today', (key, days, labels) => {
    expect(passing(key, { [key]: daysFromToday(days) })).toEqual(labels);
  });

  it('finds what is due tomorrow on a day that begins at one o’clock, as the clocks go forward', () => {
    vi.stubEnv('TZ', 'Africa/Cairo');
    vi.setSystemTime(new Date(2026, 3, 24, 15));
    expect(passing('moduleDueDate', { moduleDueDate: new Date(2026, 3, 25, 9) })).toContain('Due tomorrow');
    vi.unstubAllEnvs();
  });

  it('an item without a date fits no option', () => {
    expect(passing('publishDate', {})).toEqual([]);
  });
});

it.each([
  [{ isLiveModule: () => true, completionPercentage: 80 }, 'COMPLETED'],
  [{ isLiveModule: () => true, completionPercentage: 79 }, 'STARTED_BUT_NOT_COMPLETED'],
  [
    { isClassRoomModule: () => true, isClassRoomModuleCompleted: () => false, completionPercentage: 50 },
    'NOT_STARTED',
  ],
  [{ isAccessible: false, completionPercentage: 0 }, 'LOCKED'],
  [{ isAccessible: true, completionPercentage: 100 }, 'COMPLETED'],
] as const)('status of %o is %s', (module, status) => {
  const categories = ModuleFilterHelper.getFilterOptionsFromModules([], ['moduleStatus']);
  const passes = valuesOf(categories).filter(
    (value) =>
      ModuleFilterHelper.getFilteredModules(
        choose(categories, 'moduleStatus', value),
        [module],
        ['moduleStatus'],
      ).modules.length,
  );
  expect(passes).toEqual([Module.Status[status]]);
});

it('reads skill names from one text, and joins categories with "and"', () => {
  const modules = [
    { skillNames: ' Sales, , Safety ,Sales', source: 'a' },
    { skillNames: ['Safety'], source: 'b' },
    { skillName: 'Cooking', source: 'a' },
  ];
  const keys = ['skillName', 'source'];
  const categories = ModuleFilterHelper.getFilterOptionsFromModules(modules, keys, true);
  expect(valuesOf(categories)).toEqual(['Cooking', 'Safety', 'Sales']);
  const chosen = choose(choose(categories, 'skillName', 'Safety', 'Cooking'), 'source', 'b');
  expect(ModuleFilterHelper.getFilteredModules(chosen, modules, keys)).toEqual({
    modules: [modules[1]],
    filterCount: 3,
  });
});

it('offers months with the newest first, and finds completed items by either flag', () => {
  const items = [
    { publishedOn: '2024-12-05', isCompletedAlready: true },
    { publishedOn: '2025-02-01', isCompleted: false },
  ];
  const keys = ['publishedOn', 'statusArtefact'];
  const categories = ModuleFilterHelper.getFilterOptionsFromModules(items, keys);
  expect(valuesOf(categories)).toEqual(['Feb 2025', 'Dec 2024']);
  const chosen = choose(categories, 'statusArtefact', Module.Status.COMPLETED);
  expect(ModuleFilterHelper.getFilteredModules(chosen, items, keys).modules).toEqual([items[0]]);
});

it('finds the server id of a content item’s skills', () => {
  const items = [{ skills: [{ optionId: 4, label: 'Sales' }], artifactType: 'Video' }];
  const categories = ModuleFilterHelper.getFilterOptionsFromArtefacts(
    items,
    [{ key: 'types' }, { key: 'skills' }],
    [{ optionId: 9, label: 'Sales' }],
  );
  expect(categories.map(({ options }) => options)).toEqual([
    [{ label: 'Video', value: 'Video', id: null, isSelected: false }],
    [{ label: 'Sales', value: 'Sales', id: 9, isSelected: false }],
  ]);
});
