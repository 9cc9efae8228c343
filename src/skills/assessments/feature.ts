import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';
import type { RatedSkill } from './requests';

declare module '../../shell/routes' {
  interface Routes {
    PENDING_SKILL_ASSESSMENT: { headerTitle?: string };
    SKILL_ASSESSMENT_REQUEST_VIEW: { headerTitle?: string };
    SKILL_RATING_LIST_VIEW: {
      /** Managers see the reportee's name here. */
      headerTitle: string;
      isManagerView?: boolean;
      isFromNotification?: boolean;
      /** For managers: the reportee's request. */
      skillAssessmentGroupId?: number | string;
      /** Without it, the screen loads the skills itself. */
      allAssessmentSkills?: RatedSkill[];
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    refreshAssessmentMetric: [];
    refreshPendingAssessment: [];
  }
}

/** Learners rate their own skills, and managers those of their team (`isSkillBasedAssessmentsEnabled`). */
export const skillAssessments: Feature = {
  screens: {
    PENDING_SKILL_ASSESSMENT: {
      isColumn: true,
      load: async () => (await import('./PendingSkillAssessmentListView')).PendingSkillAssessmentListView,
      header: stackHeader({ titleParam: 'headerTitle', text: ({ mySkills }) => mySkills.skillAssessment }),
    },
    SKILL_ASSESSMENT_REQUEST_VIEW: {
      isColumn: true,
      load: async () => (await import('./SkillAssessmentRequestView')).SkillAssessmentRequestView,
      header: stackHeader({ titleParam: 'headerTitle', text: ({ mySkills }) => mySkills.reporteeAssessment }),
    },
    SKILL_RATING_LIST_VIEW: {
      isColumn: true,
      load: async () => (await import('./SkillRatingListView')).SkillRatingListView,
      header: stackHeader({ titleParam: 'headerTitle' }),
      // Without an id, a notification about another request would replace the ratings being given.
      getId: ({ params }) => String(params?.skillAssessmentGroupId ?? 'own'),
    },
  },
  notificationHandlers,
  gallery: async () => (await import('./gallerySection')).assessmentPieces,
};
