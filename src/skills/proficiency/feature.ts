import { pop } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature, ScreenRow } from '../../shell/registry';
import type { ExplorableSkillRecord } from '../ExplorableSkill';
import type { EnrollmentFilter } from './enrollments';

interface AddListParams {
  /** The skills to choose from, if the calling screen has loaded them. */
  response?: ExplorableSkillRecord[];
  /** Opens the second step, which only shows the picked skills and confirms them. */
  showingSelectedSkills?: boolean;
  /** Ids, in the order in which the skills were picked. */
  selectedSkills?: number[];
  removeUnselectedSkills?: (skillId: number) => void;
}

declare module '../../shell/routes' {
  interface Routes {
    MY_SKILLS_DETAIL_VIEW_V2: {
      skillId: number;
      /** Starts an assessment of the skill, from the learner's level as the page has loaded it. */
      createSkillAssesment: (currentLevel?: number | null) => void;
      /** Called after the page was left with its own back button. */
      callback?: () => void;
    };
    MY_SKILL_ADD_LIST: AddListParams;
    MY_SKILL_ADD_LIST_V2: AddListParams;
    MY_SKILLS_ENROLLMENTS_VIEW: { skillId: number; filter?: EnrollmentFilter };
  }
}

const addList: ScreenRow = {
  isColumn: true,
  load: async () => (await import('./MySkillAddListView')).MySkillAddListView,
  header: sharedHeader,
  getId: ({ params }) => (params?.showingSelectedSkills ? 'selected' : 'all'),
};

/** The learner's skills by proficiency level (`isLxpEssentials`). Other organisations use `classic/`. */
export const proficiencySkills: Feature = {
  screens: {
    MY_SKILLS_DETAIL_VIEW_V2: {
      load: async () => (await import('./MySkillsDetailView')).MySkillsDetailView,
      secureAs: 'SKILL_SCREEN_VIEW',
      header: { headerShown: false },
      getId: ({ params }) => String(params?.skillId),
    },
    MY_SKILLS_ENROLLMENTS_VIEW: {
      isColumn: true,
      load: async () => (await import('./MySkillsEnrollmentView')).MySkillsEnrollmentView,
      header: stackHeader({ text: ({ mySkills }) => mySkills.enrollmentsTitle, back: pop }),
      getId: ({ params }) => String(params?.skillId),
    },
    MY_SKILL_ADD_LIST: addList,
    MY_SKILL_ADD_LIST_V2: addList,
  },
  gallery: async () => (await import('./gallerySection')).proficiencyPieces,
};
