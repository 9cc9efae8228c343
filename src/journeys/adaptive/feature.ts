import { pop } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import type { Journey } from '../Journey';

declare module '../../shell/routes' {
  interface Routes {
    JOURNEY_SCORECARD_WEBVIEW: { journeyData: Journey; scorecardId: number };
    ADAPTIVE_SKILL_JOURNEY_FULLSCREEN_VIEW: {
      skill: { skillId?: number; skillName?: string };
      journeyId: number;
      title?: string;
    };
    ADAPTIVE_JOURNEY_MORE_SKILLS_INFO_VIEW: { journeyId: number };
  }
}

/** Journeys that follow the learner's level in each skill (`adaptiveJourneyEnabled`). */
export const adaptiveJourneys: Feature = {
  screens: {
    JOURNEY_SCORECARD_WEBVIEW: {
      load: async () => (await import('./JourneyScorecardWebView')).JourneyScorecardWebView,
      header: stackHeader({ text: ({ adaptiveJourney }) => adaptiveJourney.scorecard, back: pop }),
    },
    ADAPTIVE_SKILL_JOURNEY_FULLSCREEN_VIEW: {
      isColumn: true,
      load: async () =>
        (await import('./AdaptiveSkillJourneyFullScreenView')).AdaptiveSkillJourneyFullScreenView,
      header: sharedHeader,
    },
    ADAPTIVE_JOURNEY_MORE_SKILLS_INFO_VIEW: {
      isColumn: true,
      load: async () =>
        (await import('./AdaptiveJourneyMoreSkillsInfoView')).AdaptiveJourneyMoreSkillsInfoView,
      header: sharedHeader,
    },
  },
};
