import { AppHelper } from '../core/AppHelper';
import { withList } from '../core/lib/readValues';
import { urlPart } from '../core/lib/urlPart';
import { expectReply } from '../core/requests/expectReply';
import { getJson, postJson } from '../core/requests/request';
import type { ArtifactRecord } from '../models/module/ArtifactModule';
import type { LearnerModuleRecord } from '../models/module/LearnerModule';
import { getAllProviders } from '../models/module/requests';
import type { SearchFacet, SelectedFacet } from '../ui/filters/searchFacets';

interface SearchQuery {
  /** Empty to find everything. */
  stringParameter?: string;
  /** 0 to get only the facets. */
  pageSize: number;
  skipCount: number;
  filters: SelectedFacet[] | object;
  /** 0 for all skills. */
  skillId?: number | string;
}

export interface ArtifactSearchQuery extends SearchQuery {
  filterEnrolledArtifacts?: boolean;
}

export interface ArtifactSearchReply {
  results: ArtifactRecord[];
  count?: number;
  filterFacets?: SearchFacet[];
  sourceImages?: Record<string, string>;
}

export interface ModuleSearchQuery extends SearchQuery {
  sortType?: string;
  toExcludeEnrolledModules?: boolean;
  /** Misspelt, but the server expects this name. */
  toIncludeProficiecyLevelFilter?: boolean;
  isTrainerSearch?: boolean;
  defaultFilters?: unknown[];
  moduleIdsToExclude?: number[];
}

interface ModuleSearchReply {
  results: LearnerModuleRecord[];
  totalRecordsCount: number;
  facets?: SearchFacet[];
  filterFacets?: SearchFacet[];
}

const search = <Reply>(path: string, query: object) =>
  expectReply(postJson<Reply | null>(AppHelper.getApiUrl(path), query));

const assist = <Reply>(path: string, term: string) =>
  expectReply(
    getJson<Reply | null>(
      AppHelper.getMicroServiceUrl(
        AppHelper.MicroServiceTypes.SEARCH_SERVICE,
        `/v1/search/${path}?term=${urlPart(term)}`,
      ),
    ),
  );

async function searchModules<Reply>(path: string, query: object): Promise<Reply> {
  const [reply] = await Promise.all([search<Reply>(path, query), getAllProviders().catch(() => [])]);
  return reply;
}

/** Searches articles, videos and podcasts. */
export const getArtifactSearchResults = async (query: ArtifactSearchQuery) =>
  withList(await search<ArtifactSearchReply>('api/artifacts/search', query), 'results');

/** Searches modules. The results come in pages, with facets. */
export const getNLPSearchResults = async (query: ModuleSearchQuery) =>
  withList(await searchModules<ModuleSearchReply>('api/module/nlpsearch', query), 'results');

/** Searches modules for organisations without `getNLPSearchResults`. All results come at once. */
export const getSafeSearchResults = (text?: string, skillId: number | string = 0) =>
  searchModules<LearnerModuleRecord[]>('api/module/safesearch', {
    skillId,
    stringParameter: text?.trim(),
  });

/** Completions of the typed text. */
export const getAutoComplete = (term: string) => assist<string[]>('autocomplete', term);

export interface SuggestionSection {
  title: string;
  data: { id: number | string; name: string; imageUrl?: string; skillId?: number }[];
}

/** Modules and content items that the learner may be looking for, given the typed text. */
export const getSuggestions = (term: string) => assist<SuggestionSection[]>('suggest', term);
