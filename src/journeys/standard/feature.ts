import { goHome, popThenHome } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

export const standardJourneys: Feature = {
  screens: {
    JOURNEY_VIEW: { header: stackHeader({ titleParam: 'headerTitle', back: goHome }) },
    JOURNEY_DETAILS_VIEW: { header: stackHeader({ titleParam: 'headerTitle', back: popThenHome }) },
  },
};
