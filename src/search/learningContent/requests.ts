import { AppHelper } from '../../core/AppHelper';
import { readNumber, readNumeric, readRecords, withList } from '../../core/lib/readValues';
import { expectReply } from '../../core/requests/expectReply';
import { postJson, requestText } from '../../core/requests/request';
import type { FilterCategoryOption } from '../../ui/filters/FilterCategory';
import type { LearningContentItem } from './LearningContentType';

/** What the results can be narrowed down by, with counts over the whole search. */
export interface LearningContentFacet {
  fieldName: string;
  /** The service's own name for it. */
  label?: string;
  options: { label: string; value: any; count?: number }[];
}

export interface LearningContentFacetFilter {
  fieldName: string;
  options: Partial<FilterCategoryOption>[];
  searchTerm?: string;
  isTruncated?: boolean;
}

interface SearchBody {
  /** "" finds everything. */
  term: string;
  size: number;
  skip: number;
  sortDirection?: string;
  includeFacets: boolean;
  filters: LearningContentFacetFilter[];
  additionalSearchFilters: object[];
  /** Of the reply before, "" at first. */
  searchToken?: string;
  excludeRetiredModules?: boolean;
}

export interface LearningContentQuery extends SearchBody {
  sortBy: string;
}

export interface FacetSearchQuery extends SearchBody {
  facetSearch: { fieldName?: string; mustInclude: any[]; searchTerm: string };
}

export interface LearningContentReply {
  hits: LearningContentItem[];
  total?: number;
  filters?: LearningContentFacet[];
  searchToken?: string;
}

const searchUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.SEARCH_SERVICE, `/v1/search/${path}`);

const readFacets = (filters: LearningContentFacet[]) =>
  readRecords<LearningContentFacet>(filters).map((facet) => ({
    ...facet,
    options: readRecords<LearningContentFacet['options'][number]>(facet.options).map((option) => ({
      ...option,
      label: option.label ?? '',
      count: readNumeric(option.count),
    })),
  }));

const readItem = (item: LearningContentItem): LearningContentItem => ({
  ...item,
  skills: readRecords(item.skills),
  duration: readNumber(item.duration, 0),
  userStatus: readNumeric(item.userStatus),
});

/** Modules and content items in one list. */
export async function getLearningContent(query: LearningContentQuery): Promise<LearningContentReply> {
  const asked = postJson<LearningContentReply | null>(searchUrl('learning-items'), query);
  const reply = withList(await expectReply(asked), 'hits');
  return {
    ...reply,
    hits: reply.hits?.map(readItem),
    total: readNumeric(reply.total) ?? undefined,
    filters: reply.filters && readFacets(reply.filters),
    searchToken: reply.searchToken ?? '',
  };
}

/** The values of one facet that match a typed text. */
export async function getFilteredResults(query: FacetSearchQuery) {
  const asked = postJson<{ filters: LearningContentFacet[] } | null>(searchUrl('facet-items'), query);
  return { filters: readFacets((await expectReply(asked)).filters) };
}

interface SearchFeedback {
  isHelpful: boolean;
  comments: string;
}

/** Whether the search has helped. */
export async function submitFeedback(feedback: SearchFeedback): Promise<void> {
  await requestText({
    serviceUrl: searchUrl('feedback'),
    // The service takes this text as it stands.
    parameterString: JSON.stringify({ ...feedback, userActionsJson: "{action:'feedback'}" }),
  });
}
