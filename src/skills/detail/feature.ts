import { pop, tellThen } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

declare module '../../shell/routes' {
  interface Routes {
    DETAILED_SKILL_VIEW: { skillId: number };
    SKILL_DETAILED_VIEW: { skill: { skillId: number; [field: string]: any } };
    SKILL_EXPLORE_VIEW: {
      onUpdatingSkills?: () => void;
      onGoBack?: () => void;
      isNotSetAlreadySelectedSkill?: boolean;
    };
    SKILL_SCREEN_VIEW: { skillId?: number | string; isFromNotification?: boolean };
  }
}

const ownHeader = { headerShown: false };

export const skillDetail: Feature = {
  screens: {
    DETAILED_SKILL_VIEW: { header: ownHeader },
    SKILL_DETAILED_VIEW: { secureAs: 'SKILL_DETAILED_VIEW', header: ownHeader },
    SKILL_EXPLORE_VIEW: {
      secureAs: 'SKILL_EXPLORE_VIEW',
      header: stackHeader({ text: ({ explore }) => explore.addSkillText, back: tellThen('onGoBack', pop) }),
    },
    SKILL_SCREEN_VIEW: { secureAs: 'SKILL_SCREEN_VIEW', header: ownHeader },
  },
};
