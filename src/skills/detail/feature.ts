import { callThen, pop } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature, ScreenRow } from '../../shell/registry';
import type { LearningItem } from '../learningItems';

interface SkillScreenParams {
  skillId?: number | string;
  /** Opened by a link or notification: going back leads to the home screen. */
  isDeepLinking?: boolean;
  isFromNotification?: boolean;
}

/** A skill opened from the list in which it can be selected. */
export interface OpenedSkill {
  skillId: number;
  isAlreadyEnrolled?: boolean | null;
  isSelected?: boolean;
  /** Selects the skill in that list, or deselects it. */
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
      /** The item to show first. */
      activeModuleId: number | string;
      title: string;
      /** Set by the screen, not by its caller. */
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

/** The page of a skill with its modules, feed and ranking, even if the learner doesn't have the skill. */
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
      header: stackHeader({ text: ({ explore }) => explore.addSkillText, back: callThen('onGoBack', pop) }),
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
        back: callThen('onGoBack', pop),
      }),
    },
  },
};
