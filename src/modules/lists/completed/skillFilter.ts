import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';
import { labelOf } from '../../../ui/filters/labelOf';

type SkillId = LearnerModule['skillId'];

/**
 * One filter category with all skills of these modules. A skill's name is taken from the first module that
 * has it.
 */
export function getFilterOptions(modules: LearnerModule[], chosen: readonly SkillId[]): FilterCategory[] {
  const names = new Map<SkillId, string>();
  for (const { skillId, skillName } of modules) if (!names.has(skillId)) names.set(skillId, skillName ?? '');
  const { terms, module } = CurrentLanguage.Language;
  const options = [...names].map(([value, label]) => ({
    label: labelOf(label),
    value,
    isSelected: chosen.includes(value),
  }));
  return [
    {
      key: 'skillId',
      fieldName: fillTerms(terms.conditionalSkillsFull),
      value: 1,
      options: options.sort((first, second) => (first.label < second.label ? -1 : 1)),
      filterGroupTitle: fillTerms(module.selectSkillType),
    },
  ];
}

export const getChosenSkills = ([category]: FilterCategory[]): SkillId[] =>
  (category?.options ?? []).flatMap(({ isSelected, value }) => (isSelected ? [value] : []));

/** Without a chosen skill, all modules are shown. */
export function filterBySkills(modules: LearnerModule[], chosen: readonly SkillId[]): LearnerModule[] {
  return chosen.length === 0 ? modules : modules.filter(({ skillId }) => chosen.includes(skillId));
}
