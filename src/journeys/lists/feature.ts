import { deepLinkBack } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import type { JourneySearchReply } from '../requests';

declare module '../../shell/routes' {
  interface Routes {
    JOURNEY_WIDGET_VIEW: { isJourneyListLanding?: boolean };
    /** The first page of the list, if the previous screen has loaded it already. */
    SELF_ENROLABLE_JOURNEYS_LIST_VIEW: { selfEnrolableJourneys?: JourneySearchReply | null };
    SELF_ENROLABLE_JOURNEY_ELEMENTS: {
      journey: {
        item: { journeyId: number; journeyName: string; elementsCount?: number | null; isEnrolled?: boolean };
      };
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    refreshSelfEnrollableJourneys: [];
  }
}

/** The journeys of a learner, and those to choose from (`enableJourney`). */
export const journeyLists: Feature = {
  widgets: { journey: { load: async () => (await import('./JourneyWidget')).JourneyWidget } },
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.JOURNEY]: {
      load: async () => (await import('./JourneyHorizontalListView')).JourneyHorizontalListView,
    },
  },
  screens: {
    JOURNEY_TAB_VIEW: {
      isColumn: true,
      load: async () => (await import('./JourneyTabView')).JourneyTabView,
      header: sharedHeader,
    },
    JOURNEY_WIDGET_VIEW: {
      load: async () => (await import('./JourneyWidgetView')).JourneyWidgetView,
      // The whole list has a search in its header.
      header: (props) =>
        props.route.params?.isJourneyListLanding
          ? sharedHeader(props)
          : stackHeader({ text: ({ terms }) => terms.journeys })(props),
    },
    SELF_ENROLABLE_JOURNEYS_LIST_VIEW: {
      isColumn: true,
      load: async () => (await import('./SelfEnrollableJourneysListView')).SelfEnrollableJourneysListView,
      header: sharedHeader,
    },
    SELF_ENROLABLE_JOURNEY_ELEMENTS: {
      isColumn: true,
      load: async () => (await import('./SelfEnrollableJourneyElements')).SelfEnrollableJourneyElements,
      header: stackHeader({ titleParam: 'title', back: deepLinkBack }),
    },
  },
};
