import { pop } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

export const adaptiveJourneys: Feature = {
  screens: {
    JOURNEY_SCORECARD_WEBVIEW: {
      header: stackHeader({ text: ({ adaptiveJourney }) => adaptiveJourney.scorecard, back: pop }),
    },
    ADAPTIVE_SKILL_JOURNEY_FULLSCREEN_VIEW: { header: sharedHeader },
    ADAPTIVE_JOURNEY_MORE_SKILLS_INFO_VIEW: { header: sharedHeader },
  },
};
