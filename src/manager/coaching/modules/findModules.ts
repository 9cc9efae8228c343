import { toModule } from '../../../modules/cards/toModule';
import {
  applyStoredFilters,
  getModuleFilterFacetParam,
  modifyFacetFieldname,
} from '../../../search/learningContent/LearningContentHelper';
import {
  getLearningContent,
  type LearningContentFacetFilter,
} from '../../../search/learningContent/requests';
import { getNLPSearchResults } from '../../../search/requests';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';
import { getFilterOptions } from '../../../ui/filters/NLPSearchFilterTypes';
import type { SelectedFacet } from '../../../ui/filters/searchFacets';
import type { PickedModule } from './pickedModules';

const PAGE_SIZE = 51;

const onlySelfPaced = { fieldName: 'MODULE_TYPE', options: [{ value: 'self-paced' }] };

export interface ModuleQuery {
  searchText: string;
  /** Only the new search can sort. */
  sortBy: string;
  sortDirection?: string;
  contentFilters: LearningContentFacetFilter[];
  moduleFilters: SelectedFacet[];
}

interface FoundModules {
  items: PickedModule[];
  totalCount?: number;
  /** The filters that the search offers for these results. */
  categories: FilterCategory[];
}

async function findContent(query: ModuleQuery, skip: number): Promise<FoundModules> {
  const { searchText, sortDirection, sortBy, contentFilters } = query;
  const { hits, total, filters } = await getLearningContent({
    term: searchText,
    size: PAGE_SIZE,
    skip,
    ...(sortDirection && { sortDirection }),
    includeFacets: true,
    sortBy,
    filters: [...getModuleFilterFacetParam(), ...contentFilters],
    additionalSearchFilters: [],
  });
  return {
    items: hits,
    totalCount: total,
    categories: modifyFacetFieldname(applyStoredFilters(filters ?? [], [])),
  };
}

async function findSelfPaced(query: ModuleQuery, skipCount: number): Promise<FoundModules> {
  const { results, totalRecordsCount, facets } = await getNLPSearchResults({
    skillId: 0,
    stringParameter: query.searchText,
    isTrainerSearch: true,
    pageSize: PAGE_SIZE,
    skipCount,
    sortType: 'relevance',
    toExcludeEnrolledModules: false,
    defaultFilters: [],
    moduleIdsToExclude: [],
    toIncludeProficiecyLevelFilter: true,
    filters: [onlySelfPaced, ...query.moduleFilters],
  });
  return {
    items: results.map(toModule),
    totalCount: totalRecordsCount,
    categories: getFilterOptions(facets ?? []),
  };
}

/** Modules that a coach may add, by the search that the organisation uses. */
export const findModules = (query: ModuleQuery, skip: number, isNewSearchEnabled: boolean) =>
  isNewSearchEnabled ? findContent(query, skip) : findSelfPaced(query, skip);
