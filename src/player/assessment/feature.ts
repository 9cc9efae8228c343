import type { Feature } from '../../shell/registry';

export const adaptiveAssessment: Feature = {
  screens: { ADAPTIVE_ASSESSMENT_VIEW: { header: { headerShown: false } } },
};
