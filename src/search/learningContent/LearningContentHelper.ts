import { windowSize } from '../../core/device/windowSize';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readList } from '../../core/lib/readValues';
import type { FilterCategory, FilterCategoryOption } from '../../ui/filters/FilterCategory';
import { labelOf } from '../../ui/filters/labelOf';
import { LearningContentType } from './LearningContentType';
import type { LearningContentFacet, LearningContentFacetFilter } from './requests';

const TYPE_FACET = 'type';

/** A selected filter option, which has to be selected again when a new reply brings new facets. */
export interface StoredSelection {
  /** The facet's key. */
  fieldName: string;
  value?: any;
  /** Identifies options that have no `value`. */
  label: string;
}

export interface ContentCount {
  moduleCount: number;
  artifactCount: number;
}

export function getContentCount(facets: LearningContentFacet[]): ContentCount {
  const options = facets.find(({ fieldName }) => fieldName === TYPE_FACET)?.options ?? [];
  const countOf = (type: string) => options.find(({ value }) => value === type)?.count ?? 0;
  return {
    moduleCount: countOf(LearningContentType.Module),
    artifactCount: countOf(LearningContentType.Artifact),
  };
}

/** The title of a facet in the filter panel. */
export function translateFilterKeys(key = '', fallback = ''): string {
  const { filterOptions } = CurrentLanguage.Language.filter;
  const titles: Record<string, string> = {
    skill_ids: filterOptions.skills,
    'content_type.keyword': filterOptions.contentType,
    'provider_name.keyword': filterOptions.providers,
    'program_name.keyword': filterOptions.workspace,
    published_on: filterOptions.publishedOn,
    duration_in_sec: filterOptions.duration,
    language_codes: filterOptions.language,
    'key_phrases.keyword': filterOptions.keyPhrases,
    'difficulty_level.keyword': filterOptions.difficultyLevel,
    'primary_tags.keyword': filterOptions.primaryTags,
    'secondary_tags.keyword': filterOptions.secondaryTags,
    program_id: filterOptions.skillFamilies,
    author_id: filterOptions.createdBy,
  };
  return Object.hasOwn(titles, key) ? fillTerms(titles[key]) : fallback;
}

/** Converts facets for the filter panel. The type is left out: the buttons above the results filter by it. */
export const modifyFacetFieldname = (facets: LearningContentFacet[]): FilterCategory[] =>
  facets
    .map((facet) => ({
      ...facet,
      key: facet.fieldName,
      label: facet.fieldName,
      fieldName: translateFilterKeys(facet.fieldName, facet.label),
      options: facet.options as FilterCategoryOption[],
    }))
    .filter(({ key, fieldName }) => key !== TYPE_FACET && fieldName !== 'Type');

export function getTrimmedText(text: string, limit: number): string {
  const letters = [...text];
  return letters.length <= limit ? text : `${letters.slice(0, Math.floor(limit)).join('')}..`;
}

export const capitalizeFirstLetter = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

const withCount = (label: string, count = 0) =>
  !label || count <= 0 || /\(\d+\)/.test(label)
    ? label
    : `${getTrimmedText(label, windowSize.width / 24)} (${count})`;

const withoutBrackets = (label: string) => label.replace(/\s*\([^)]*\)\s*/g, '');

/** Adds counts to the labels of new facets, and selects the options that were selected before. */
export const applyStoredFilters = (
  facets: LearningContentFacet[],
  stored: StoredSelection[],
): LearningContentFacet[] =>
  facets.map((facet) => {
    const chosen = stored.filter(({ fieldName }) => fieldName === facet.fieldName);
    const isChosen = (value: unknown, label: string) =>
      chosen.some((one) =>
        one.value == null ? withoutBrackets(one.label) === withoutBrackets(label) : one.value === value,
      );
    return {
      ...facet,
      options: readList(facet.options).map((option) => {
        const label = withCount(String(labelOf(option.label)), option.count);
        return { ...option, label, isSelected: isChosen(option.value, label) };
      }),
    };
  });

/** The selected options, in the form in which `applyStoredFilters` needs them. */
export const storeSelectedFilters = (categories: FilterCategory[]): StoredSelection[] =>
  categories.flatMap(({ label: fieldName = '', options }) =>
    options.filter(({ isSelected }) => isSelected).map(({ value, label }) => ({ fieldName, value, label })),
  );

const bySelectionAndLabel = (first: FilterCategoryOption, second: FilterCategoryOption) =>
  Number(second.isSelected) - Number(first.isSelected) ||
  first.label.toLowerCase().localeCompare(second.label.toLowerCase());

/**
 * Selects the filters that the search was opened with. With `isDisabled` they can't be changed, and no other
 * option of their facets is shown.
 */
export const getPreAppliedFilterData = (
  preApplied: LearningContentFacetFilter[],
  facets: LearningContentFacet[],
  isDisabled: boolean,
): LearningContentFacet[] =>
  facets.map((facet) => {
    const filter = preApplied.find(({ fieldName }) => fieldName === facet.fieldName);
    if (!filter) return facet;
    const values = filter.options.flatMap(({ isSelected, value }) => (isSelected ? [value] : []));
    const options = facet.options
      .filter(({ value }) => !isDisabled || values.includes(value))
      .map((option) => ({
        ...option,
        isSelected: values.includes(option.value),
        isDisabled,
        showInfoIfDisabled: true,
      }))
      .sort(bySelectionAndLabel);
    return { ...facet, canSkipSort: true, options };
  });

export const getTotalPreAppliedFilterCount = (preApplied: LearningContentFacetFilter[]): number =>
  preApplied.reduce((sum, { options }) => sum + options.length, 0);

const typeFilter = (options: LearningContentFacetFilter['options']): LearningContentFacetFilter[] => [
  { fieldName: TYPE_FACET, options, searchTerm: '', isTruncated: false },
];

export const getModuleFilterFacetParam = () =>
  typeFilter([{ type: 'normal', label: 'modules', value: LearningContentType.Module }]);

export const getArtifactFilterFacetParam = () =>
  typeFilter([{ type: 'normal', label: 'Artifacts', value: LearningContentType.Artifact }]);

/** A filter that matches no result. */
export const getNoFilterFacetParam = () => typeFilter([]);
