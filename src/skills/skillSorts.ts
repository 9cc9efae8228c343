import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { byDate, byText, type Compare, reversed } from '../core/lib/compare';
import { MY_SKILL_LEARNING_KEYS as learningKeys } from '../ui/filters/sortKeys';

export interface SortOption {
  key: string;
  display: string;
}

const byCharacter: Compare<any> = ({ name: first }, { name: second }) =>
  first === second ? 0 : first < second ? -1 : 1;

const byPin: Compare<any> = (first, second) =>
  Number(second.isSkillPinned === true) - Number(first.isSkillPinned === true);

const learningSorts: Record<string, Compare<any> | undefined> = {
  [learningKeys.A_TO_Z]: byText('name'),
  [learningKeys.Z_TO_A]: reversed(byText('name')),
  [learningKeys.ENROLLMENT_DATE_ASCENDING]: byDate('publishDate'),
  [learningKeys.ENROLLMENT_DATE_DESCENDING]: byDate('publishDate', -1),
  [learningKeys.DUE_DATE_ASCENDING]: byDate('moduleDueDate'),
  [learningKeys.DUE_DATE_DESCENDING]: byDate('moduleDueDate', -1),
};

/** Sort orders for lists of skills. The sort functions change the given list itself. */
export const skillSorts = {
  sortOptionsMySkillLearning(): SortOption[] {
    const { mySkills } = CurrentLanguage.Language;
    return [
      ...skillSorts.sortOptionsKeysAlphabetOrder(),
      { key: learningKeys.ENROLLMENT_DATE_ASCENDING, display: mySkills.enrollmentDateAscending },
      { key: learningKeys.ENROLLMENT_DATE_DESCENDING, display: mySkills.enrollmentDateDescending },
      { key: learningKeys.DUE_DATE_DESCENDING, display: mySkills.dueDateDescending },
      { key: learningKeys.DUE_DATE_ASCENDING, display: mySkills.dueDateAscending },
    ];
  },

  sortOptionsKeysAlphabetOrder(): SortOption[] {
    const { skillNameAtoZ, skillNameZtoA } = CurrentLanguage.Language.mySkills;
    return [
      { key: learningKeys.A_TO_Z, display: fillTerms(skillNameAtoZ) },
      { key: learningKeys.Z_TO_A, display: fillTerms(skillNameZtoA) },
    ];
  },

  sortSkillListView<Row extends object>(key: string, skills: Row[]): Row[] | undefined {
    if (key !== learningKeys.A_TO_Z && key !== learningKeys.Z_TO_A) return undefined;
    const byName = key === learningKeys.A_TO_Z ? byCharacter : reversed(byCharacter);
    return skills.sort((first, second) => byPin(first, second) || byName(first, second));
  },

  sortMySkillLearning<Row extends object>(key: string, items: Row[]): Row[] | undefined {
    const compare = learningSorts[key];
    return compare && items.sort(compare);
  },
};
