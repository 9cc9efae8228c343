import type { Feature } from '../../shell/registry';
import type { Growth } from './growthPath';

declare module '../../shell/routes' {
  interface Routes {
    MY_SKILLS_DETAIL_VIEW: {
      skillId: number;
      /** The learner's level and progress, as far as the opener knows them. */
      competencyLevel?: number | null;
      progress?: Growth | null;
      /** From the list where skills are picked; the page can pick this one, too. */
      isFromAddSkill?: boolean;
      isSelected?: boolean;
      onSelectSkill?: () => void;
    };
  }
}

/** The page of one of the learner's skills, from its level to the modules that raise it. */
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
