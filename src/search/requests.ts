import { AppHelper } from '../core/AppHelper';
import { withList } from '../core/lib/readValues';
import { urlPart } from '../core/lib/urlPart';
import { expectReply } from '../core/requests/expectReply';
import { getJson, postJson } from '../core/requests/request';
import type { ArtifactRecord } from '../models/module/ArtifactModule';
import type { LearnerModuleRecord } from '../models/module/LearnerModule';
import type { SearchFacet, SelectedFacet } from '../ui/filters/searchFacets';

interface ContentProvider {
  partnerId: number;
  /** JSON text; `isHostedModule` marks a provider whose courses run inside the app. */
  partnerMeta: string;
}

interface SearchQuery {
  /** "" finds everything. */
  stringParameter?: string;
  /** 0 brings the facets alone. */
  pageSize: number;
  skipCount: number;
  filters: SelectedFacet[] | object;
  /** 0 for every skill. */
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
  /** The servers know it by this name. */
  toIncludeProficiecyLevelFilter?: boolean;
  isTrainerSearch?: boolean;
  defaultFilters?: unknown[];
  moduleIdsToExclude?: number[];
}

export interface ModuleSearchReply {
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

/**
 * The content providers, asked for once a session. Models look them up when they are built, so lists wait for
 * them: `await getAllProviders().catch(() => [])` shows a list also without them.
 */
export async function getAllProviders(): Promise<ContentProvider[]> {
  const known = AppHelper.getMoocProviders();
  if (known) return known;
  const user = AppHelper.getAppUser();
  const serviceUrl = AppHelper.getApiUrl('api/module/getAllProviders');
  const providers = await expectReply(getJson<ContentProvider[] | null>(serviceUrl));
  if (AppHelper.getAppUser() === user) AppHelper.storeMoocProviders(providers);
  return providers;
}

async function searchModules<Reply>(path: string, query: object): Promise<Reply> {
  const reply = await search<Reply>(path, query);
  await getAllProviders().catch(() => []);
  return reply;
}

/** Articles, films and podcasts. */
export const getArtifactSearchResults = async (query: ArtifactSearchQuery) =>
  withList(await search<ArtifactSearchReply>('api/artifacts/search', query), 'results');

/** Modules, page by page, with facets. */
export const getNLPSearchResults = async (query: ModuleSearchQuery) =>
  withList(await searchModules<ModuleSearchReply>('api/module/nlpsearch', query), 'results');

/** All modules that match, at once: for organisations without the search above. */
export const getSafeSearchResults = (text?: string) =>
  searchModules<LearnerModuleRecord[]>('api/module/safesearch', {
    skillId: 0,
    stringParameter: text?.trim(),
  });

/** Phrases that go on from what was typed. */
export const getAutoComplete = (term: string) => assist<string[]>('autocomplete', term);

export interface SuggestionSection {
  title: string;
  data: { id: number | string; name: string; imageUrl?: string; skillId?: number }[];
}

/** What somebody who types this may be looking for. */
export const getSuggestions = (term: string) => assist<SuggestionSection[]>('suggest', term);
