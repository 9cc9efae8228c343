import { popThenHome } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';

declare module '../../shell/routes' {
  interface Routes {
    JOURNEY_WIDGET_VIEW: { isJourneyListLanding?: boolean };
  }
}

export const journeyLists: Feature = {
  fullScreenWidgets: { [MaxedSingleWidgetViewKeys.JOURNEY]: { props: { horizontal: false } } },
  screens: {
    JOURNEY_TAB_VIEW: { header: sharedHeader },
    JOURNEY_WIDGET_VIEW: { header: stackHeader({ text: ({ terms }) => terms.journeys }) },
    SELF_ENROLABLE_JOURNEYS_LIST_VIEW: { header: sharedHeader },
    SELF_ENROLABLE_JOURNEY_ELEMENTS: { header: stackHeader({ titleParam: 'title', back: popThenHome }) },
  },
};
