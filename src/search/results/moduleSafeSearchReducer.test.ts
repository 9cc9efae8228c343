import { expect, it } from 'vitest';
import { english } from '../../core/languages/en';
import { emptySafeSearch, moduleSafeSearchReducer, type SafeSearchState } from './moduleSafeSearchReducer';

const [SELFPACED, LIVE, MOOC] = [1, 2, 3];
const records = [
  { moduleId: 1, moduleType: MOOC, skillId: 7, skillName: 'Knots', moocCourseProviderName: 'edX' },
  { moduleId: 2, moduleType: SELFPACED, skillId: 7, skillName: 'Knots (old)', moocCourseProviderName: '' },
  { moduleId: 3, moduleType: SELFPACED, skillId: 8, skillName: 'Blades', moocCourseProviderName: 'Udemy' },
  { moduleId: 4, moduleType: LIVE, skillId: 8, skillName: 'Blades', moocCourseProviderName: 'edX' },
];
const found = moduleSafeSearchReducer(emptySafeSearch, { type: 'safeSearch', payload: records });

const choose = (state: SafeSearchState, ...labels: string[]) =>
  moduleSafeSearchReducer(state, {
    type: 'applyFilter',
    payload: state.filterCategories.map((category) => ({
      ...category,
      options: category.options.map((option) => ({ ...option, isSelected: labels.includes(option.label) })),
    })),
  });
const ids = ({ searchResults }: SafeSearchState) => searchResults.map(({ moduleId }) => moduleId);

// The words of the tests have no terms of their own.
const plain = (term: string) => term.replace(/[{}]|_\d/g, '');
const selfPaced = plain(english.terms.selfPacedModule);
const live = plain(english.terms.liveModule);

it('offers partners by name, and its own modules by their kind', () => {
  expect(found.filterCategories.map(({ options }) => options.map(({ label }) => label))).toEqual([
    ['Blades', 'Knots'],
    ['edX', 'Udemy', selfPaced, live].sort((first, second) => first.localeCompare(second)),
  ]);
});

it.each([
  [['edX'], [1]],
  [[selfPaced], [2]],
  [[live], [4]],
  [['edX', 'Udemy', 'Knots'], [1]],
  [['Blades'], [3, 4]],
  [[], [1, 2, 3, 4]],
])('filters by %j', (labels, expected) => {
  // Whatever was chosen before.
  const filtered = choose(choose(found, 'Udemy'), ...labels);
  expect([ids(filtered), filtered.filterCount]).toEqual([expected, labels.length]);
});

it('has everything again after a reset', () => {
  const filtered = choose(found, 'Udemy');
  const reset = moduleSafeSearchReducer(filtered, {
    type: 'resetFilter',
    payload: { categories: filtered.filterCategories },
  });
  expect([ids(reset), reset.filterCount, ids(choose(reset, 'Knots'))]).toEqual([[1, 2, 3, 4], 0, [1, 2]]);
});
