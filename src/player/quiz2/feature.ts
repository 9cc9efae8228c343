import type { Feature } from '../../shell/registry';

export const adaptiveQuiz: Feature = {
  screens: {
    ADAPTIVE_ASSESSMENT_VIEW: { header: { headerShown: false } },
  },
};
