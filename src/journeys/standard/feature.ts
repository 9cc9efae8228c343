import { goHome, popThenHome } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

declare module '../../shell/routes' {
  interface Routes {
    JOURNEY_VIEW: { journeyId?: number | string };
    /** `journey` is the journey's model. */
    JOURNEY_DETAILS_VIEW: { headerTitle: string; journey: any };
  }
}

export const standardJourneys: Feature = {
  screens: {
    JOURNEY_VIEW: { header: stackHeader({ titleParam: 'headerTitle', back: goHome }) },
    JOURNEY_DETAILS_VIEW: { header: stackHeader({ titleParam: 'headerTitle', back: popThenHome }) },
  },
};
