import { containsText } from '../../core/lib/containsText';
import { SORT_ORDER_TYPES, type SortOrder } from '../../ui/filters/sortKeys';
import type { JourneySkill } from '../requests';

export interface SkillCategory {
  programCategoryId: number;
  programCategoryName: string;
  skills: JourneySkill[];
}

export interface SkillSort {
  sortBy: keyof JourneySkill;
  order: SortOrder;
}

const WITHOUT_CATEGORY = 0;

/** The skills that still have hours to reach, by category. */
export function groupSkills(skills: readonly JourneySkill[]): SkillCategory[] {
  const groups = new Map<number, SkillCategory>();
  for (const skill of skills.filter(({ targetLearningHours }) => targetLearningHours > 0)) {
    const programCategoryId = skill.programCategoryId ?? WITHOUT_CATEGORY;
    const programCategoryName = skill.programCategoryName ?? '';
    const group = groups.get(programCategoryId);
    if (group) group.skills.push(skill);
    else groups.set(programCategoryId, { programCategoryId, programCategoryName, skills: [skill] });
  }
  return [...groups.values()].sort((first, second) => first.programCategoryId - second.programCategoryId);
}

export function findSkills(skills: readonly JourneySkill[], text: string, { sortBy, order }: SkillSort) {
  const turn = order === SORT_ORDER_TYPES.DESCENDING ? -1 : 1;
  return skills
    .filter(({ name }) => containsText(name, text))
    .sort((first, second) => {
      const [one, other] = [first[sortBy] ?? '', second[sortBy] ?? ''];
      return one === other ? 0 : one < other ? -turn : turn;
    });
}

/** The category to show after a search: the last one with a match, or the active one if nothing matches. */
export const categoryWithMatch = (
  categories: readonly SkillCategory[],
  text: string,
  sort: SkillSort,
  active: number,
): number =>
  categories.findLast(({ skills }) => findSkills(skills, text, sort).length > 0)?.programCategoryId ?? active;
