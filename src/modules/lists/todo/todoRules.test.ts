import { expect, it } from 'vitest';
import { getTodoPath, type TodoQuery } from './requests';
import { findTypeWithModules } from './todoCounts';
import { getFilterCategories, getSelection } from './todoFilters';

const question = { limit: 15, offset: 30, sortBy: 'dueDate', orderBy: 'asc' };
const base = 'limit=15&offset=30&sortBy=dueDate&searchText=';
const skills = [12, 15];

it.each<[Partial<TodoQuery>, string]>([
  [{ moduleType: 1 }, `${base}&moduleType=1`],
  [{ orderBy: 'desc' }, base.replace('dueDate', 'dueDateDesc')],
  [{ orderBy: undefined }, base.replace('dueDate', 'dueDateDesc')],
  [{ sortBy: 'recentlyAccessed', orderBy: 'desc' }, base.replace('dueDate', 'recentlyAccessed')],
  [{ sortBy: 'importance' }, base.replace('dueDate', 'null')],
  [{ searchText: 'R&D #1' }, `${base}R%26D%20%231`],
  [{ customtodo: true, customTodoSkills: skills }, `${base}&forSkills=12%2C15`],
  [{ customtodo: true, hasCustomTodo: true, customTodoSkills: skills }, `${base}&excludeSkills=12%2C15`],
  [{ customtodo: true }, `${base}&forSkills=`],
  [{ customTodoSkills: skills }, base],
])('builds the address of a page for %o', (more, query) => {
  expect(getTodoPath({ ...question, ...more })).toBe(`api/module/getPagedToDoList?${query}`);
});

it('offers the server’s filters in order and sends back what is chosen', () => {
  const value = (filterSection: string, filterValueId: number, filterName = 'x') => ({
    filterSection,
    filterValueId,
    filterName,
  });
  const categories = getFilterCategories([
    value('dueDate', -1, 'Past Due Date'),
    value('status', 0),
    value('status', 1),
    value('moduleType', 1),
    value('moduleProvider', 7, 'edX'),
  ]);
  expect(categories.map(({ key, options }) => [key, ...options.map(({ label }) => label)])).toEqual([
    ['moduleProvider', 'edX'],
    ['status', 'Not started', 'In progress'],
    ['dueDate', 'Past due date'],
  ]);
  for (const option of categories.slice(0, 2).flatMap(({ options }) => options)) option.isSelected = true;
  expect(getSelection(categories)).toEqual({
    selectedFilterSections: { moduleProvider: '7', status: '0,1' },
    selectedFiltersCount: 3,
  });
});

it('finds the first module type with something to do', () => {
  const none = { selfPacedModuleCount: 0, liveModuleCount: 0, moocModuleCount: 0, iltModuleCount: 0 };
  expect(findTypeWithModules({ ...none, moocModuleCount: 3, iltModuleCount: 1 })).toBe(3);
  expect(findTypeWithModules(none)).toBeUndefined();
});
