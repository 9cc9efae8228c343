import { pop, tellThen } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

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
