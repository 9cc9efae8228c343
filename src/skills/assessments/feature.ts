import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    SKILL_RATING_LIST_VIEW: {
      headerTitle: string;
      isManagerView?: boolean;
      isFromNotification?: boolean;
      skillAssessmentGroupId?: number | string;
      allAssessmentSkills?: any[];
    };
  }
}

export const skillAssessments: Feature = {
  screens: {
    PENDING_SKILL_ASSESSMENT: {
      header: stackHeader({ titleParam: 'headerTitle', text: ({ mySkills }) => mySkills.skillAssessment }),
    },
    SKILL_ASSESSMENT_REQUEST_VIEW: {
      header: stackHeader({ titleParam: 'headerTitle', text: () => 'Reportee Skill Assessment' }),
    },
    SKILL_RATING_LIST_VIEW: { header: stackHeader({ titleParam: 'headerTitle' }) },
  },
  notificationHandlers,
};
