import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { FilterCategory } from './FilterCategory';
import { ARTIFACT_FILTER_FACET_KEYS } from './filterKeys';
import { labelOf } from './labelOf';

/** A facet as search replies bring it. */
export interface SearchFacet {
  fieldName: string;
  titleKey?: string;
  label?: string;
  options: { label: string; value: any; count?: number }[];
}

/** A facet's selection as search requests send it. */
export interface SelectedFacet {
  fieldName: string;
  options: { label: string; count?: number; value: any }[];
}

const titleOf = ({ fieldName, titleKey, label }: SearchFacet): string => {
  const { terms, filter } = CurrentLanguage.Language;
  switch (fieldName) {
    case ARTIFACT_FILTER_FACET_KEYS.SKILL_ID:
      return fillTerms(terms.skillHeading, { title: titleKey });
    case ARTIFACT_FILTER_FACET_KEYS.PROGRAM_ID:
      return fillTerms(terms.programHeading, { title: titleKey });
    case ARTIFACT_FILTER_FACET_KEYS.PARTNER_NAME:
      return fillTerms(filter.moduleType);
    case ARTIFACT_FILTER_FACET_KEYS.MODULE_TAGS:
      return titleKey === 'tag1Heading' ? filter.primaryTags : filter.secondaryTags;
    case ARTIFACT_FILTER_FACET_KEYS.UDF_ASSOCIATIONS:
      return fillTerms(filter.targetUDFHeading, { heading: titleKey });
    case ARTIFACT_FILTER_FACET_KEYS.MODULE_DATES:
      return fillTerms(filter.moduleDatesHeading);
    case ARTIFACT_FILTER_FACET_KEYS.TYPE:
      return fillTerms(filter.artifactTypes);
    case ARTIFACT_FILTER_FACET_KEYS.SOURCE:
      return filter.sources;
    case ARTIFACT_FILTER_FACET_KEYS.KORVAL_SKILL_IDS:
      return fillTerms(terms.skillsFull);
    case ARTIFACT_FILTER_FACET_KEYS.PUBLISHED_DATE:
    case ARTIFACT_FILTER_FACET_KEYS.PUBLISHED_ON:
      return label || filter.publishedOn;
    case ARTIFACT_FILTER_FACET_KEYS.STATUS:
      return label || filter.status;
    default:
      return '';
  }
};

const keepsOrder: string[] = [
  ARTIFACT_FILTER_FACET_KEYS.PUBLISHED_DATE,
  ARTIFACT_FILTER_FACET_KEYS.MODULE_DATES,
];

/** Whether the previous selection holds this option of the facet. */
export const isChosen = (selected: SelectedFacet[], fieldName: string, value: any): boolean =>
  selected.some(
    (facet) => facet.fieldName === fieldName && facet.options.some((option) => option.value === value),
  );

function toCategory(facet: SearchFacet, selected: SelectedFacet[]): FilterCategory {
  const title = titleOf(facet);
  return {
    ...facet,
    fieldName: title,
    key: facet.fieldName,
    filterGroupTitle: fillTerms(CurrentLanguage.Language.filter.selectOption, {
      option: title,
    }),
    canSkipSort: keepsOrder.includes(facet.fieldName),
    options: (facet.options ?? []).map((option) => ({
      ...option,
      label: option.count ? `${labelOf(option.label)} (${option.count})` : labelOf(option.label),
      isSelected: isChosen(selected, facet.fieldName, option.value),
    })),
  };
}

/** The filter categories for the facets of a content-item search. */
export const getArtifactFilterCategories = (
  facets: SearchFacet[],
  selected: SelectedFacet[] = [],
): FilterCategory[] =>
  facets.map((facet) => toCategory(facet, selected)).filter(({ options }) => options.length > 0);

/** The selection as the next search request sends it. */
export const getSelectedFacetsFromFilters = (categories: FilterCategory[]): SelectedFacet[] =>
  categories
    .map(({ key, options }) => ({
      fieldName: key,
      options: options
        .filter(({ isSelected }) => isSelected)
        .map(({ label, count, value }) => ({ label, count, value })),
    }))
    .filter(({ options }) => options.length > 0);
