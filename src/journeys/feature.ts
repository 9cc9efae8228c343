import { goHome, pop, popThenHome } from '../shell/navigation/headers/backRules';
import { sharedHeader } from '../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature } from '../shell/registry';
import { notificationHandlers } from './notificationHandlers';

export const journeys: Feature = {
  screens: {
    JOURNEY_VIEW: { header: stackHeader({ titleParam: 'headerTitle', back: goHome }) },
    JOURNEY_DETAILS_VIEW: { header: stackHeader({ titleParam: 'headerTitle', back: popThenHome }) },
    JOURNEY_TAB_VIEW: { header: sharedHeader },
    JOURNEY_WIDGET_VIEW: { header: stackHeader({ text: ({ terms }) => terms.journeys }) },
    JOURNEY_SCORECARD_WEBVIEW: {
      header: stackHeader({ text: ({ adaptiveJourney }) => adaptiveJourney.scorecard, back: pop }),
    },
    SELF_ENROLABLE_JOURNEYS_LIST_VIEW: { header: sharedHeader },
    SELF_ENROLABLE_JOURNEY_ELEMENTS: { header: stackHeader({ titleParam: 'title', back: popThenHome }) },
    ADAPTIVE_SKILL_JOURNEY_FULLSCREEN_VIEW: { header: sharedHeader },
    ADAPTIVE_JOURNEY_MORE_SKILLS_INFO_VIEW: { header: sharedHeader },
  },
  notificationHandlers,
  overlays: {
    journeyCompletionPoints: async () =>
      (await import('./JourneyCompletionPointsModal')).JourneyCompletionPointsModal,
  },
};
