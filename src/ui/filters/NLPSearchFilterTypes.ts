import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { FilterCategory } from './FilterCategory';
import { labelOf } from './labelOf';
import { isChosen, type SearchFacet, type SelectedFacet } from './searchFacets';

/** The facets that module search offers, in their order. */
export function NLPSearchFilterTypes(): FilterCategory[] {
  const { terms, module, filter, common } = CurrentLanguage.Language;
  const moduleDates = fillTerms(filter.moduleDatesHeading);
  const rows: [key: string, fieldName: string, filterGroupTitle: string][] = [
    ['SKILL_ID', fillTerms(terms.skillFull), fillTerms(module.selectSkillType)],
    ['PARTNER_NAME', fillTerms(module.moduleProviders), fillTerms(module.selectModuleProviders)],
    ['ESTIMATED_DURATION', filter.estimatedDuration, filter.selectEstimatedDuration],
    ['PRIMARY_MODULE_TAGS', filter.primaryTags, filter.selectPrimaryTags],
    ['SECONDARY_MODULE_TAGS', filter.secondaryTags, filter.selectSecondaryTags],
    ['MODULE_DATES', moduleDates, `${common.select} ${moduleDates}`],
    ['LANGUAGES', common.languages, `${common.select} ${common.languages}`],
    ['UDF_ASSOCIATIONS', 'UDF_ASSOCIATIONS', filter.selectPrimaryTags],
  ];
  if (ApplicationSettingsHelper.toIncludeProficiecyLevelFilter) {
    rows.push(['TARGET_COMPETENCY_LEVEL', filter.competencyLevel, filter.competencyLevel]);
  }
  return rows.map(([key, fieldName, filterGroupTitle], value) => ({
    value,
    key,
    fieldName,
    filterGroupTitle,
    options: [],
  }));
}

function titleOf({ key, fieldName }: FilterCategory, { titleKey }: SearchFacet): string {
  if (key === 'UDF_ASSOCIATIONS') return titleKey ?? '';
  if (key !== 'SKILL_ID') return fieldName;
  return fillTerms(CurrentLanguage.Language.common.conditionalSkills);
}

/** The filter categories for the facets of a module search. */
export function getFilterOptions(facets: SearchFacet[], selected: SelectedFacet[] = []): FilterCategory[] {
  return NLPSearchFilterTypes().flatMap((row) => {
    const facet = facets.find(({ fieldName }) => fieldName === row.key);
    if (!facet?.options?.length) return [];
    return {
      ...row,
      fieldName: titleOf(row, facet),
      canSkipSort: row.key === 'MODULE_DATES',
      options: facet.options.map((option) => ({
        ...option,
        label: `${labelOf(option.label)} (${option.count ?? 0})`,
        isSelected: isChosen(selected, facet.fieldName, option.value),
      })),
    };
  });
}
