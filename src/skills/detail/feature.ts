import { pop, tellThen } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature, ScreenRow } from '../../shell/registry';
import type { LearningItem } from '../learningItems';

interface SkillScreenParams {
  skillId?: number | string;
  /** Opened by a link or a notification: from there the way back leads home. */
  isDeepLinking?: boolean;
  isFromNotification?: boolean;
}

/** A skill to choose, as the list that it is chosen in hands it over. */
export interface OpenedSkill {
  skillId: number;
  isAlreadyEnrolled?: boolean | null;
  isSelected?: boolean;
  /** Turns the choice round. */
  onSelect?: () => void;
  isFromSkillListing?: boolean;
}

declare module '../../shell/routes' {
  interface Routes {
    DETAILED_SKILL_VIEW: SkillScreenParams;
    SKILL_DETAILED_VIEW: { skill: OpenedSkill };
    SKILL_EXPLORE_VIEW: {
      onUpdatingSkills?: () => void;
      onGoBack?: () => void;
      isNotSetAlreadySelectedSkill?: boolean;
    };
    SKILL_SCREEN_VIEW: SkillScreenParams;
    MY_SKILLS_EXPLORE_VIEW: { skillId: number | string; searchText?: string };
    MY_SKILLS_LEARNING_CONTENT: {
      recommendedModules: LearningItem[];
      /** The one to begin with. */
      activeModuleId: number | string;
      title: string;
      /** Set by the screen itself. */
      onGoBack?: () => void;
    };
  }
}

const ownHeader = { headerShown: false };

const skillScreen: ScreenRow = {
  load: async () => (await import('./SkillScreenView')).SkillScreenView,
  secureAs: 'SKILL_SCREEN_VIEW',
  header: ownHeader,
};

/** A skill's modules, its feed and its ranking, also for skills that the learner doesn't have yet. */
export const skillDetail: Feature = {
  screens: {
    DETAILED_SKILL_VIEW: skillScreen,
    SKILL_DETAILED_VIEW: {
      load: async () => (await import('./SkillDetailedView')).SkillDetailedView,
      secureAs: 'SKILL_DETAILED_VIEW',
      header: ownHeader,
    },
    SKILL_EXPLORE_VIEW: {
      isColumn: true,
      load: async () => (await import('./ExploreSkillListView')).ExploreSkillListView,
      secureAs: 'SKILL_EXPLORE_VIEW',
      header: stackHeader({ text: ({ explore }) => explore.addSkillText, back: tellThen('onGoBack', pop) }),
    },
    SKILL_SCREEN_VIEW: skillScreen,
    MY_SKILLS_EXPLORE_VIEW: {
      isColumn: true,
      load: async () => (await import('./MySkillsExploreView')).MySkillsExploreView,
      header: ownHeader,
    },
    MY_SKILLS_LEARNING_CONTENT: {
      isColumn: true,
      load: async () => (await import('./MySkillsLearningFlipCard')).MySkillsLearningFlipCard,
      secureAs: 'SKILL_SCREEN_VIEW',
      header: stackHeader({
        titleParam: 'title',
        text: ({ mySkills }) => mySkills.topPicks,
        back: tellThen('onGoBack', pop),
      }),
    },
  },
};
