import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { DateFilterOptionTypes } from '../../../ui/filters/DateFilterOptionTypes';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';

const TodoFilterSectionKeys = {
  MODULE_PROVIDER: 'moduleProvider',
  PROGRAMS: 'programs',
  SKILLS: 'skills',
  STATUS: 'status',
  ENROLLED_DATE: 'enrolledDate',
  DUE_DATE: 'dueDate',
  MODULE_TYPE: 'moduleType',
} as const;

const { MODULE_PROVIDER, PROGRAMS, SKILLS, STATUS, ENROLLED_DATE, DUE_DATE, MODULE_TYPE } =
  TodoFilterSectionKeys;

/** One value that the learner may filter by. */
export interface TodoFilterValue {
  /** One of `TodoFilterSectionKeys`. */
  filterSection: string;
  /** Sent to the server when the learner chooses this value. */
  filterValueId: number | string;
  filterName: string;
}

const IN_PROGRESS = 1;

/**
 * The titles of the filter's sections, in their order. Module types have none, because each has its own tab.
 */
const titles: Record<string, () => string> = {
  [MODULE_PROVIDER]: () => CurrentLanguage.Language.filter.moduleProvider,
  [PROGRAMS]: () => CurrentLanguage.Language.common.conditionalProgram,
  [SKILLS]: () => CurrentLanguage.Language.terms.conditionalSkillFull,
  [STATUS]: () => CurrentLanguage.Language.filter.status,
  [ENROLLED_DATE]: () => CurrentLanguage.Language.filter.enrolledWithin,
  [DUE_DATE]: () => CurrentLanguage.Language.filter.dueWithin,
};

const order = Object.keys(titles);

function labelOf({ filterSection, filterValueId, filterName }: TodoFilterValue): string {
  const { filter } = CurrentLanguage.Language;
  switch (filterSection) {
    case STATUS:
      return Number(filterValueId) === IN_PROGRESS ? filter.inProgressText : filter.notStarted;
    case ENROLLED_DATE:
    case DUE_DATE: {
      const { getDateFilterOptionLabel, dateKey } = DateFilterOptionTypes;
      return getDateFilterOptionLabel(filterName, dateKey) ?? filterName;
    }
    default:
      return filterName;
  }
}

/** Builds the filter panel from the values that the server offers. */
export function getFilterCategories(filtersApplicable: TodoFilterValue[]): FilterCategory[] {
  const present = new Set(filtersApplicable.map(({ filterSection }) => filterSection));
  present.delete(MODULE_TYPE);
  return [...present]
    .sort((first, second) => order.indexOf(first) - order.indexOf(second))
    .map((key, value) => {
      const title = fillTerms(titles[key]?.());
      return {
        title,
        filterGroupTitle: fillTerms(CurrentLanguage.Language.filter.selectOption, {
          option: title,
        }),
        key,
        fieldName: title,
        value,
        canSkipSort: key === ENROLLED_DATE || key === DUE_DATE,
        options: filtersApplicable
          .filter(({ filterSection }) => filterSection === key)
          .map((entry) => ({ value: entry.filterValueId, label: labelOf(entry), isSelected: false })),
      };
    });
}

/** Turns the chosen options into the parameters of the request, and counts them. */
export function getSelection(filterCategories: FilterCategory[]) {
  const selectedFilterSections: Record<string, string> = {};
  let selectedFiltersCount = 0;
  for (const { key, options } of filterCategories) {
    const chosen = options.filter(({ isSelected }) => isSelected);
    if (chosen.length > 0) selectedFilterSections[key] = chosen.map(({ value }) => value).join(',');
    selectedFiltersCount += chosen.length;
  }
  return { selectedFilterSections, selectedFiltersCount };
}
