import type { Feature } from '../../shell/registry';
import type { Growth } from './growthPath';

declare module '../../shell/routes' {
  interface Routes {
    MY_SKILLS_DETAIL_VIEW: {
      skillId: number;
      /** The learner's level and progress, if the calling screen knows them. */
      competencyLevel?: number | null;
      progress?: Growth | null;
      /** Opened from the list of skills to add: this page can select the skill there. */
      isFromAddSkill?: boolean;
      isSelected?: boolean;
      onSelectSkill?: () => void;
    };
  }
}

/** The page of one of the learner's skills, with its levels and the modules to reach them. */
export const mySkill: Feature = {
  screens: {
    MY_SKILLS_DETAIL_VIEW: {
      load: async () => (await import('./MySkillsDetailView')).MySkillsDetailView,
      secureAs: 'SKILL_SCREEN_VIEW',
      header: { headerShown: false },
      getId: ({ params }) => String(params?.skillId),
    },
  },
};
