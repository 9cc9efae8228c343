import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ModuleBatch } from '../../models/classroom/ModuleBatch';
import { dateText } from '../../models/dateText';
import type { FilterCategory, FilterCategoryOption } from './FilterCategory';
import { artefactFacetValues, moduleFacetValues, skillNamesOf } from './facetValues';
import { ModuleFilterKeys } from './filterKeys';
import { type FilterKeyDefinition, ModuleFilterFacets } from './ModuleFilterFacets';
import type { SortOption } from './SortOptionsPopup';
import { SORT_ORDER_TYPES } from './sortKeys';

interface KeyRecord {
  key: string;
}

interface SkillOption {
  optionId: number | string;
  label: string;
}

function toCategory(
  { key, value, filterTitle, optionsTitle, canSkipSort }: FilterKeyDefinition,
  options: FilterCategoryOption[],
): FilterCategory {
  return { key, fieldName: filterTitle, value, options, filterGroupTitle: optionsTitle, canSkipSort };
}

const hasOptions = ({ options }: FilterCategory) => options.length > 0;

/** The label of the option for items without a value. */
function labelOfNothing(key: string): string {
  const { terms, filter } = CurrentLanguage.Language;
  return key === ModuleFilterKeys.COURSE_PROVIDER ? fillTerms(terms.selfPacedModule) : filter.none;
}

function selectionsOf(categories: FilterCategory[], keys: string[]) {
  const selections = new Map<string, any[]>();
  for (const { key, options } of categories) {
    const values = options.flatMap((option) => (option.isSelected ? [option.value] : []));
    if (keys.includes(key) && values.length > 0) {
      selections.set(key, [...(selections.get(key) ?? []), ...values]);
    }
  }
  const filterCount = [...selections.values()].reduce((sum, { length }) => sum + length, 0);
  return { selections, filterCount };
}

function applyFacet({ key, onFilter }: FilterKeyDefinition, modules: any[], values: any[]): any[] {
  if (onFilter) return onFilter(modules, values);
  if (key === ModuleFilterKeys.SKILL_NAME) {
    return modules.filter(
      (module) =>
        values.includes(module.skillName) || skillNamesOf(module).some((name) => values.includes(name)),
    );
  }
  return modules.filter((module) => values.includes(module[key]));
}

/** Filters for lists that have all their items on the device. */
export const ModuleFilterHelper = {
  getFilterOptionsFromModules(
    modules: any[],
    keys: string[],
    areSkillsFromNameList = false,
  ): FilterCategory[] {
    const categories = ModuleFilterFacets.getFilterKeys(keys).map((facet) => {
      if (facet.options.length > 0) return toCategory(facet, facet.options);
      const isSkillList = areSkillsFromNameList && facet.key === ModuleFilterKeys.SKILL_NAME;
      const filterTitle = isSkillList
        ? fillTerms(CurrentLanguage.Language.filter.conditionalSkillName)
        : facet.filterTitle;
      const options = moduleFacetValues(modules, facet.key, areSkillsFromNameList).map((value) => ({
        label: value || labelOfNothing(facet.key),
        value,
        isSelected: false,
      }));
      return toCategory({ ...facet, filterTitle }, options);
    });
    return categories.filter(hasOptions);
  },

  /** Modules that fit every category with a selection. `filterCount` counts the selected options. */
  getFilteredModules<Item>(categories: FilterCategory[], modules: Item[], keys: string[]) {
    const { selections, filterCount } = selectionsOf(categories, keys);
    const facets = ModuleFilterFacets.getFilterKeys(keys).filter(({ key }) => selections.has(key));
    const passing = facets.reduce(
      (left, facet) => applyFacet(facet, left, selections.get(facet.key)!),
      modules as any[],
    );
    return { modules: passing as Item[], filterCount };
  },

  getFilterOptionsFromArtefacts(
    items: any[],
    keys: KeyRecord[],
    skillOptions: SkillOption[],
    _isArtefactMode = true,
  ): FilterCategory[] {
    const categories = ModuleFilterFacets.getArtefactFilterKeys(keys).map((facet) => {
      if (facet.options.length > 0) return toCategory(facet, facet.options);
      const options = artefactFacetValues(items, facet.key).map((value) => {
        const label = typeof value === 'string' ? value : value.label;
        const id = skillOptions.find((skill) => skill.label === label)?.optionId ?? null;
        return { label, value: label, id, isSelected: false };
      });
      return toCategory(facet, options);
    });
    return categories.filter(hasOptions);
  },

  getFilteredArtefacts<Item>(categories: FilterCategory[], items: Item[], keys: KeyRecord[]) {
    const { selections, filterCount } = selectionsOf(
      categories,
      keys.map(({ key }) => key),
    );
    const artefacts = items.filter((item: any) =>
      [...selections].every(([key, values]) => values.includes(item[key])),
    );
    return { artefacts, filterCount };
  },

  getBatchFilterOptions(): FilterCategory[] {
    const { terms, common, module } = CurrentLanguage.Language;
    const { ENROLLED, OPEN_TO_ENROL } = ModuleBatch.FilterEnrolledStatus;
    return [
      {
        key: 'all',
        fieldName: fillTerms(terms.batches),
        fieldType: 'List',
        filterGroupTitle: '',
        value: 0,
        canSkipSort: false,
        isGroupLevelMultiSelectionDisabled: true,
        options: [
          { label: common.enrolledText, value: ENROLLED, isSelected: false },
          { label: module.openToEnroll, value: OPEN_TO_ENROL, isSelected: false },
        ],
      },
    ];
  },

  getBatchSortOptions(): SortOption[] {
    const { filter } = CurrentLanguage.Language;
    return [
      { key: 1, display: filter.latestFirst, order: SORT_ORDER_TYPES.DESCENDING },
      { key: 2, display: filter.oldestFirst, order: SORT_ORDER_TYPES.ASCENDING },
    ];
  },

  formatDate: (date: any, format = 'YYYY-MM-DD'): string => dateText(date, format),
};
