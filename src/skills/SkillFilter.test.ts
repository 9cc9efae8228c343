import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { ApplicationSettingId } from '../core/settings/ids';
import { type FilterableSkill, SkillFilter, type SkillFilterMode } from './SkillFilter';

const skills: FilterableSkill[] = [
  { programName: 'A', programCategoryName: '' },
  { programName: 'B', programCategoryName: 'X' },
  { programName: 'A', programCategoryName: 'X' },
];
const signIn = (appEntitlements: object = {}, skillScores: object = {}) =>
  signInWith({
    [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements },
    [ApplicationSettingId.SKILL_SCORE_CONFIGURATION]: skillScores,
  });
const valuesOf = (list: FilterableSkill[], mode?: SkillFilterMode) =>
  SkillFilter.getFilterCategoriesFromSkills(list, mode).map(({ key, options }) => [
    key,
    ...options.map(({ value }) => value),
  ]);

it('offers only categories with more than one option', () => {
  signIn();
  expect(valuesOf([])).toEqual([['programCategoryName', 'all', 'others']]);
  expect(valuesOf(skills)).toEqual([
    ['programCategoryName', 'all', 'others', 'X'],
    ['programName', 'all', 'A', 'B'],
  ]);
  signIn({ skillWidgetFilterConfig: { programCategoryName: false } });
  expect(valuesOf(skills)).toEqual([['programName', 'all', 'A', 'B']]);
});

it('names the program filter to suit the page that shows it', () => {
  signIn();
  const titleFor = (mode?: SkillFilterMode) => SkillFilter.getSkillFilterOptions(mode)[1].fieldName;
  const { filter, mySkills } = CurrentLanguage.Language;
  expect(titleFor(true)).toBe(mySkills.skillFamily);
  expect(titleFor('fromProgramWidget')).toBe(
    CurrentLanguage.stringTemplateParser(filter.conditionalProgramName),
  );
});

it.each<[chosen: Record<string, string[]>, category: string | undefined, found: number[], count: number]>([
  [{}, 'X', [0, 1, 2], 0],
  [{ programCategoryName: ['all'] }, undefined, [0, 1, 2], 1],
  [{ programCategoryName: ['all'] }, 'X', [1, 2], 1],
  [{ programCategoryName: ['others'] }, undefined, [0], 1],
  [{ programCategoryName: ['others', 'X'], programName: ['B'] }, undefined, [1], 3],
])('filters by %j', (chosen, category, found, count) => {
  signIn();
  const categories = SkillFilter.getFilterCategoriesFromSkills(skills).map((one) => ({
    ...one,
    options: one.options.map((option) => ({
      ...option,
      isSelected: chosen[one.key]?.includes(option.value) ?? false,
    })),
  }));
  expect(SkillFilter.getFilteredSkills(categories, skills, category)).toEqual({
    skills: found.map((index) => skills[index]),
    filterCount: count,
  });
});

it('makes a chip for each category with a skill score', () => {
  const listed = [
    { programCategoryName: 'Tech', programCategoryId: 3 },
    { programCategoryName: 'Tech', programCategoryId: 5 },
    { programCategoryName: 'Art' },
    {},
  ];
  const chips = () =>
    SkillFilter.getProgramCategoryFilters(listed).map((chip) => [chip.programCategoryName, chip.id]);
  signIn();
  expect(chips()).toEqual([
    ['Art', 0],
    ['Tech', 3],
  ]);
  signIn({}, { skillCategoryIds: [3] });
  expect(chips()).toEqual([['Tech', 3]]);
  signIn({}, { skillCategoryIds: [] });
  expect(chips()).toEqual([]);
});
