import type { Feature } from '../shell/registry';
import { searchHeader } from './headers';

export const search: Feature = {
  screens: {
    SEARCH_VIEW: { secureAs: 'SEARCH_VIEW', header: searchHeader },
  },
};
