import type { Feature } from '../../shell/registry';
import type { AssessedSkill, CompleteSkillAssessment } from './records';

declare module '../../shell/routes' {
  interface Routes {
    ADAPTIVE_ASSESSMENT_VIEW: {
      skillData?: AssessedSkill;
      completeSkillAssessment: CompleteSkillAssessment;
      navigateToMySkillDetail: (skill: AssessedSkill, onBack: () => void) => void;
    };
  }
}

/** Assesses a skill with questions that adapt to the learner's level. */
export const adaptiveAssessment: Feature = {
  screens: {
    ADAPTIVE_ASSESSMENT_VIEW: {
      isColumn: true,
      load: async () => (await import('./AdaptiveAssessmentWrapper')).AdaptiveAssessmentWrapper,
      // The swipe back would end the assessment without asking.
      header: { headerShown: false, gestureEnabled: false },
    },
  },
  gallery: async () => (await import('./gallerySection')).assessmentPieces,
};
