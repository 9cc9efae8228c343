import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';
import type { RatedSkill } from './requests';

declare module '../../shell/routes' {
  interface Routes {
    PENDING_SKILL_ASSESSMENT: { headerTitle?: string };
    SKILL_ASSESSMENT_REQUEST_VIEW: { headerTitle?: string };
    SKILL_RATING_LIST_VIEW: {
      /** Managers see whose skills they rate. */
      headerTitle: string;
      isManagerView?: boolean;
      isFromNotification?: boolean;
      /** The reportee's request, for managers. */
      skillAssessmentGroupId?: number | string;
      /** Without them, the screen asks for the skills itself. */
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

/** Rating skills, one's own and those of one's team (`isSkillBasedAssessmentsEnabled`). */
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
      // A notification of another request must not take the place of ratings that are being given.
      getId: ({ params }) => String(params?.skillAssessmentGroupId ?? 'own'),
    },
  },
  notificationHandlers,
  gallery: async () => (await import('./gallerySection')).assessmentPieces,
};
