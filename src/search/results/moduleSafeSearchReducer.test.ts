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

// The organisation here has no terms of its own, so templates such as {term_module_1} turn into plain names.
const plain = (term: string) => term.replace(/[{}]|_\d/g, '');
const selfPaced = plain(english.terms.selfPacedModule);
const live = plain(english.terms.liveModule);

it('offers filters by partner name, or by type for the organisation’s own modules', () => {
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
  // An earlier filter must not change the result.
  const filtered = choose(choose(found, 'Udemy'), ...labels);
  expect([ids(filtered), filtered.filterCount]).toEqual([expected, labels.length]);
});

it('shows all modules again after a reset', () => {
  const filtered = choose(found, 'Udemy');
  const reset = moduleSafeSearchReducer(filtered, {
    type: 'resetFilter',
    payload: { categories: filtered.filterCategories },
  });
  expect([ids(reset), reset.filterCount, ids(choose(reset, 'Knots'))]).toEqual([[1, 2, 3, 4], 0, [1, 2]]);
});
