import { containsText } from '../../core/lib/containsText';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { SkillFilter } from '../SkillFilter';
import { skillSorts } from '../skillSorts';
import type { SkillToAdd } from './useSkillsToAdd';

interface SkillQuery {
  skills: SkillToAdd[];
  /** Undefined if the skills have no types. */
  type: string | undefined;
  filters: FilterCategory[];
  /** The filters apply only to skills of `type`, not to those of all types. */
  isFilteredWithinType: boolean;
  searchText: string;
  sortBy: string;
}

export const ofType = (skills: SkillToAdd[], type: string | undefined) =>
  type === undefined ? skills : skills.filter(({ programCategoryName }) => programCategoryName === type);

/** The skills of the chosen type, or of all types if the learner searches or filters. */
export function findSkillsToAdd(query: SkillQuery) {
  const { skills, type, searchText } = query;
  const filtered = SkillFilter.getFilteredSkills(
    query.filters,
    skills,
    query.isFilteredWithinType ? type : undefined,
  );
  const isSearching = searchText.trim() !== '';
  const pool = filtered.filterCount > 0 || isSearching ? filtered.skills : ofType(skills, type);
  const found = pool.filter(({ name }) => containsText(name, searchText));
  return {
    filterCount: filtered.filterCount,
    found: skillSorts.sortMySkillLearning(query.sortBy, found) ?? found,
  };
}

/** How many skills of each type match the search; filters are ignored. */
export function countByType(skills: SkillToAdd[], searchText: string): Record<string, number> {
  if (searchText.trim() === '') return {};
  const counts: Record<string, number> = {};
  for (const { programCategoryName: type } of skills.filter(({ name }) => containsText(name, searchText))) {
    if (type) counts[type] = (counts[type] ?? 0) + 1;
  }
  return counts;
}
