import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import type { FilterCategory, FilterCategoryOption } from '../ui/filters/FilterCategory';

/** The fields to filter by, which both `Skill` and the server's records have. */
export interface FilterableSkill {
  programCategoryName?: string | null;
  programName?: string | null;
  programCategoryId?: number | null;
}

/**
 * Where the filters are used: for the skills of one program, on the page that adds skills (true), or
 * elsewhere.
 */
export type SkillFilterMode = 'fromProgramWidget' | true | string | null | undefined;

/** The options chosen in one filter category. */
interface FilterSelection {
  key: string;
  values: string[];
}

interface ProgramCategoryChip {
  isSelect: boolean;
  programCategoryName: string;
  id: number;
}

const FIELD_NAMES = { PROGRAM_CATEGORY: 'programCategoryName', PROGRAM_NAME: 'programName' } as const;
const FILTER_VALUES = { PROGRAM_CATEGORY: 0, PROGRAM_NAME: 1 } as const;
const ALL = 'all';
const OTHERS = 'others';

const option = (label: string, value: string): FilterCategoryOption => ({ label, value, isSelected: false });

const fieldOf = (skill: FilterableSkill, key: string) => skill[key as 'programName'] || '';

function titleOfPrograms(mode: SkillFilterMode): string {
  const { filter, mySkills } = CurrentLanguage.Language;
  if (mode === true) return mySkills.skillFamily;
  return fillTerms(mode === 'fromProgramWidget' ? filter.conditionalProgramName : filter.programName);
}

/** Filters lists of skills by program and by program category. */
export class SkillFilter {
  static FIELD_NAMES = FIELD_NAMES;
  static FILTER_VALUES = FILTER_VALUES;

  static get allOption(): FilterCategoryOption {
    return option(CurrentLanguage.Language.filter.allText, ALL);
  }
  static get otherOption(): FilterCategoryOption {
    return option(CurrentLanguage.Language.filter.otherText, OTHERS);
  }

  /** The filter categories of the organisation, for use before any skills are loaded. */
  static getSkillFilterOptions(mode?: SkillFilterMode): FilterCategory[] {
    const { filter } = CurrentLanguage.Language;
    const offered = ApplicationSettingsHelper.skillWidgetFilterConfig;
    const categories: FilterCategory[] = [
      {
        key: FIELD_NAMES.PROGRAM_CATEGORY,
        fieldName: fillTerms(filter.programCategory),
        value: FILTER_VALUES.PROGRAM_CATEGORY,
        options: [SkillFilter.allOption, SkillFilter.otherOption],
        filterGroupTitle: fillTerms(filter.selectProgramCategory),
      },
      {
        key: FIELD_NAMES.PROGRAM_NAME,
        fieldName: titleOfPrograms(mode),
        value: FILTER_VALUES.PROGRAM_NAME,
        options: [SkillFilter.allOption],
        filterGroupTitle: fillTerms(filter.selectProgramName),
      },
    ];
    return categories.filter(({ key }) => offered?.[key] !== false);
  }

  static get getFilterKeys(): string[] {
    return SkillFilter.getSkillFilterOptions().map(({ key }) => key);
  }

  static getFilterOptionsFromSkills(skills: FilterableSkill[], mode?: SkillFilterMode): FilterCategory[] {
    return SkillFilter.getSkillFilterOptions(mode).map((category) => {
      const names = new Set(skills.map((skill) => fieldOf(skill, category.key)).filter(Boolean));
      const options = [...names].map((name) => option(name, name));
      return { ...category, options: [...category.options, ...options] };
    });
  }

  /** Leaves out categories with fewer than two options. */
  static getFilterCategoriesFromSkills(skills: FilterableSkill[], mode?: SkillFilterMode): FilterCategory[] {
    return SkillFilter.getFilterOptionsFromSkills(skills, mode).filter(({ options }) => options.length > 1);
  }

  static checkFilterEnableAndGetFilteredCategories(categories: FilterCategory[]) {
    const filterCategories: FilterSelection[] = categories
      .map(({ key, options }) => ({
        key,
        values: options.filter(({ isSelected }) => isSelected).map(({ value }) => value),
      }))
      .filter(({ values }) => values.length > 0);
    const filterCount = filterCategories.reduce((sum, { values }) => sum + values.length, 0);
    return { filterCategories, filterCount };
  }

  static getFilteredSkills<Item extends FilterableSkill>(
    categories: FilterCategory[],
    skills: Item[],
    programCategoryName?: string,
  ): { skills: Item[]; filterCount: number } {
    const { filterCategories, filterCount } =
      SkillFilter.checkFilterEnableAndGetFilteredCategories(categories);
    if (filterCount === 0) return { skills, filterCount };
    return {
      skills: SkillFilter.performFilterForMultipleFilterCategories(
        filterCategories,
        skills,
        programCategoryName,
      ),
      filterCount,
    };
  }

  /** A skill passes if, in every filter category, it matches one of the chosen values. */
  static performFilterForMultipleFilterCategories<Item extends FilterableSkill>(
    summary: FilterSelection[],
    skills: Item[],
    programCategoryName?: string,
  ): Item[] {
    return skills.filter(
      (skill) =>
        (!programCategoryName || skill.programCategoryName === programCategoryName) &&
        summary.every(({ key, values }) => {
          const value = fieldOf(skill, key);
          return SkillFilter.isAllSelectedOrNot(values) || values.includes(value || OTHERS);
        }),
    );
  }

  static isAllSelectedOrNot(values: string[]): boolean {
    return values.includes(ALL);
  }

  /** One chip for each program category, but only for those whose skills the organisation scores. */
  static getProgramCategoryFilters(skills: FilterableSkill[]): ProgramCategoryChip[] {
    const chips = new Map<string, ProgramCategoryChip>();
    for (const { programCategoryName, programCategoryId } of skills) {
      if (programCategoryName == null || chips.has(programCategoryName)) continue;
      chips.set(programCategoryName, { isSelect: false, programCategoryName, id: programCategoryId ?? 0 });
    }
    const sorted = [...chips.values()].sort((first, second) =>
      first.programCategoryName.localeCompare(second.programCategoryName),
    );
    const scored = ApplicationSettingsHelper.skillScoreConfiguration?.skillCategoryIds;
    return scored ? sorted.filter(({ id }) => Object.values(scored).includes(id)) : sorted;
  }
}
