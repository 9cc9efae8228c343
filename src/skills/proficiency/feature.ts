import { pop } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import type { EnrollmentFilter } from './enrollments';

declare module '../../shell/routes' {
  interface Routes {
    /** `response` is what can be picked, when the opener has asked for it already. */
    MY_SKILL_ADD_LIST: { response?: any };
    MY_SKILLS_ENROLLMENTS_VIEW: { skillId: number; filter?: EnrollmentFilter };
  }
}

const ownHeader = { headerShown: false };

export const proficiencySkills: Feature = {
  screens: {
    MY_SKILLS_DETAIL_VIEW_V2: { secureAs: 'SKILL_SCREEN_VIEW', header: ownHeader },
    MY_SKILLS_ENROLLMENTS_VIEW: {
      load: async () => (await import('./MySkillsEnrollmentView')).MySkillsEnrollmentView,
      header: stackHeader({ text: () => 'My Enrollments', back: pop }),
      getId: ({ params }) => String(params?.skillId),
    },
    MY_SKILL_ADD_LIST: { header: sharedHeader },
    MY_SKILL_ADD_LIST_V2: { header: sharedHeader },
  },
  gallery: async () => (await import('./gallerySection')).proficiencyPieces,
};
