import type { Feature } from '../shell/registry';
import { searchHeader } from './headers';
import type { ExactSearchFilter, NewSearchParam } from './SearchContext';

declare module '../shell/routes' {
  interface Routes {
    SEARCH_VIEW: {
      searchText?: string;
      /** Searches at once, without waiting for the learner to type. */
      triggerAutomaticSearch?: boolean;
      canDelayRender?: boolean;
      /** An empty search text shows all modules. */
      showAllModules?: boolean;
      /** Limits the search to one skill. */
      skillId?: number | string;
      canShowActivityName?: boolean;
      canShowSkillName?: boolean;
      /** Filters that the new search starts with. Its panel only shows those in `newSearchParam`. */
      newSearchParam?: NewSearchParam | null;
      additionalNewSearchParam?: ExactSearchFilter | null;
      /** These filters cannot be removed. */
      disabledSelectedFilter?: boolean;
      /** Set by the header, so that the screen can cancel a delayed search. */
      searchRef?: { clearSearchInputTimeout(): void };
    };
  }
}

/** The search for modules and content items, with suggestions while people type. */
export const search: Feature = {
  screens: {
    SEARCH_VIEW: {
      isColumn: true,
      load: async () => (await import('./SearchView')).SearchView,
      secureAs: 'SEARCH_VIEW',
      // A search result can lead to another search, which needs a screen of its own.
      getId: ({ params }) => [params?.searchText, params?.skillId].join(),
      header: searchHeader,
    },
  },
  gallery: async () => (await import('./gallerySection')).searchPieces,
};
