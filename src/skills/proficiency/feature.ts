import { pop, tellThen } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import type { LearningItem } from '../learningItems';

declare module '../../shell/routes' {
  interface Routes {
    /** `response` is what can be picked, when the opener has asked for it already. */
    MY_SKILL_ADD_LIST: { response?: any };
    MY_SKILLS_LEARNING_CONTENT: {
      recommendedModules: LearningItem[];
      /** The one to begin with. */
      activeModuleId: number | string;
      title: string;
    };
  }
}

const ownHeader = { headerShown: false };

export const proficiencySkills: Feature = {
  screens: {
    MY_SKILLS_DETAIL_VIEW: { secureAs: 'SKILL_SCREEN_VIEW', header: ownHeader },
    MY_SKILLS_DETAIL_VIEW_V2: { secureAs: 'SKILL_SCREEN_VIEW', header: ownHeader },
    MY_SKILLS_ENROLLMENTS_VIEW: { header: stackHeader({ text: () => 'My Enrollments', back: pop }) },
    MY_SKILLS_EXPLORE_VIEW: { header: ownHeader },
    MY_SKILLS_LEARNING_CONTENT: {
      secureAs: 'SKILL_SCREEN_VIEW',
      header: stackHeader({
        titleParam: 'title',
        text: () => 'Top picks from our content network',
        back: tellThen('onGoBack', pop),
      }),
    },
    MY_SKILL_ADD_LIST: { header: sharedHeader },
    MY_SKILL_ADD_LIST_V2: { header: sharedHeader },
  },
  gallery: async () => (await import('./gallerySection')).proficiencyPieces,
};
