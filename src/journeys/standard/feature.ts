import { deepLinkBack, goHome } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import type { Journey } from '../Journey';

declare module '../../shell/routes' {
  interface Routes {
    JOURNEY_VIEW: { journeyId?: number | string };
    JOURNEY_DETAILS_VIEW: { headerTitle: string; journey: Journey };
  }
}

/** A journey through months of learning, step by step. */
export const standardJourneys: Feature = {
  screens: {
    JOURNEY_VIEW: {
      isColumn: true,
      load: async () => (await import('./JourneyView')).JourneyView,
      header: stackHeader({ titleParam: 'headerTitle', back: goHome }),
    },
    JOURNEY_DETAILS_VIEW: {
      isColumn: true,
      load: async () => (await import('./JourneyDetailsView')).JourneyDetailsView,
      header: stackHeader({ titleParam: 'headerTitle', back: deepLinkBack }),
    },
  },
};
