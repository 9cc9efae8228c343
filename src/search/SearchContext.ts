import { createContext } from 'react';
import type { LearningContentFacetFilter } from './learningContent/requests';

/** The filters that the new search is opened with; see `CommonHelper.createFilterParameter`. */
export interface NewSearchParam {
  filters?: LearningContentFacetFilter[];
  searchParam?: string;
}

export interface ExactSearchFilter {
  field: string;
  value: string;
  type: 'exact';
}

/** What a search screen passes on to its tabs with results. */
export interface SearchContextValue {
  searchText?: string;
  /** 0 for all skills. */
  skillId?: number | string;
  canShowActivityName?: boolean;
  canShowSkillName?: boolean;
  newSearchParam?: NewSearchParam | null;
  additionalNewSearchParam?: ExactSearchFilter | null;
  /** The filters that the search was opened with cannot be removed. */
  disabledSelectedFilter?: boolean;
  /** Adds a button that shows all kinds of results. */
  shouldShowAll?: boolean;
  isVerticalList?: boolean;
}

export const SearchContext = createContext<SearchContextValue>({});
