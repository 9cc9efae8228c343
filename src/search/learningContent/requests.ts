import { AppHelper } from '../../core/AppHelper';
import { readNumber, readNumeric, readRecords, withList } from '../../core/lib/readValues';
import { expectReply } from '../../core/requests/expectReply';
import { postJson, requestText } from '../../core/requests/request';
import type { FilterCategoryOption } from '../../ui/filters/FilterCategory';
import type { LearningContentItem } from './LearningContentType';

/** A field to filter the results by, with the number of results for each of its values. */
export interface LearningContentFacet {
  fieldName: string;
  /** The server's own name for the field. */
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
  /** Empty to find everything. */
  term: string;
  size: number;
  skip: number;
  sortDirection?: string;
  includeFacets: boolean;
  filters: LearningContentFacetFilter[];
  additionalSearchFilters: object[];
  /** Returned with the previous reply; empty for the first request. */
  searchToken?: string;
  excludeRetiredModules?: boolean;
}

export interface LearningContentQuery extends SearchBody {
  sortBy: string;
}

interface FacetSearchQuery extends SearchBody {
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
  readRecords(filters).map((facet) => ({
    ...facet,
    options: readRecords(facet.options).map((option) => ({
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

/** Searches modules and content items, which come in one list. */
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

/** Sends the learner's opinion on whether the search was helpful. */
export async function submitFeedback(feedback: SearchFeedback): Promise<void> {
  await requestText({
    serviceUrl: searchUrl('feedback'),
    // `userActionsJson` is not valid JSON, but the server expects exactly this text.
    parameterString: JSON.stringify({ ...feedback, userActionsJson: "{action:'feedback'}" }),
  });
}
