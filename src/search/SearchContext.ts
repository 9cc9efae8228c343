import { createContext } from 'react';
import type { LearningContentFacetFilter } from './learningContent/requests';

/** What the new search is opened with, made by `CommonHelper.createFilterParameter`. */
export interface NewSearchParam {
  filters?: LearningContentFacetFilter[];
  searchParam?: string;
}

export interface ExactSearchFilter {
  field: string;
  value: string;
  type: 'exact';
}

/** What a search screen tells its result tabs. */
export interface SearchContextValue {
  searchText?: string;
  /** 0 for every skill. */
  skillId?: number | string;
  canShowActivityName?: boolean;
  canShowSkillName?: boolean;
  newSearchParam?: NewSearchParam | null;
  additionalNewSearchParam?: ExactSearchFilter | null;
  /** What the search was opened with cannot be taken out. */
  disabledSelectedFilter?: boolean;
  /** Offers all kinds of results at one press. */
  shouldShowAll?: boolean;
  isVerticalList?: boolean;
}

export const SearchContext = createContext<SearchContextValue>({});
