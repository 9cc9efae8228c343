import type { Feature } from '../shell/registry';
import { searchHeader } from './headers';

declare module '../shell/routes' {
  interface Routes {
    SEARCH_VIEW: {
      searchText?: string;
      /** Looks for the text at once. */
      triggerAutomaticSearch?: boolean;
      canDelayRender?: boolean;
      showAllModules?: boolean;
      [field: string]: any;
    };
  }
}

export const search: Feature = {
  screens: {
    SEARCH_VIEW: { secureAs: 'SEARCH_VIEW', header: searchHeader },
  },
};
