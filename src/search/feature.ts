import type { Feature } from '../shell/registry';
import { searchHeader } from './headers';
import type { ExactSearchFilter, NewSearchParam } from './SearchContext';

declare module '../shell/routes' {
  interface Routes {
    SEARCH_VIEW: {
      searchText?: string;
      /** Looks for the text at once. */
      triggerAutomaticSearch?: boolean;
      canDelayRender?: boolean;
      /** Results are wanted for an empty text, too. */
      showAllModules?: boolean;
      /** Looks within one skill. */
      skillId?: number | string;
      canShowActivityName?: boolean;
      canShowSkillName?: boolean;
      /** What the results are filtered by from the start: in the new search, and without it. */
      newSearchParam?: NewSearchParam | null;
      additionalNewSearchParam?: ExactSearchFilter | null;
      /** That filter cannot be taken out. */
      disabledSelectedFilter?: boolean;
      /** The header's box, for the screen beneath it. */
      searchRef?: { clearSearchInputTimeout(): void };
    };
  }
}

/** The search, which helps while people type. */
export const search: Feature = {
  screens: {
    SEARCH_VIEW: {
      isColumn: true,
      load: async () => (await import('./SearchView')).SearchView,
      secureAs: 'SEARCH_VIEW',
      // What is found may lead to another search.
      getId: ({ params }) => [params?.searchText, params?.skillId].join(),
      header: searchHeader,
    },
  },
  gallery: async () => (await import('./gallerySection')).searchPieces,
};
