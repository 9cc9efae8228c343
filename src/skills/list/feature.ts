import { AppHelper } from '../../core/AppHelper';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import type { SkillFilterMode } from '../SkillFilter';
import type { SkillChoice } from './readSkills';

declare module '../../core/events/events' {
  interface Events {
    /** The learner has gone from the list of new skills to their own ones. */
    viewEnrolledSkills: [];
  }
}

const loadSkills = async () => (await import('./SkillWidget')).SkillWidget;
const loadMySkills = async () => (await import('../MySkillsModulesWidget')).loadMySkills();

declare module '../../shell/routes' {
  interface FullScreenWidgetParams extends SkillChoice {
    apiUrl?: string;
    programId?: number;
    fromProgramWidget?: SkillFilterMode;
  }
}

/** "My Skills" as a tab, as dashboard widgets and as a screen (`mySkillEnabled`). */
export const skillList: Feature = {
  widgets: {
    skills: { load: loadSkills },
    mySkills: { load: loadMySkills },
    freeSkills: { load: loadSkills, props: { apiUrl: 'api/skill/getFreeSkillsForLearner/0' } },
    paidSkills: { load: loadSkills, props: { apiUrl: 'api/skill/getPaidSkillsForLearner/0' } },
    completedSkills: { load: loadSkills, props: { apiUrl: 'api/skill/getCompletedSkillsForLearner/0' } },
  },
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.MY_SKILL_WIDGET]: { load: loadMySkills, props: { horizontal: false } },
    [MaxedSingleWidgetViewKeys.SKILLS]: {
      load: async () => (await import('./SkillListView')).SkillListView,
      takesParams: true,
    },
  },
  homeTabs: {
    SKILL_TAB_ITEM: {
      load: async () => (await import('./SkillListView')).SkillListView,
      order: 10,
      label: ({ module }, count) => fillTerms(module.mySkillsWithCount, { count }),
    },
  },
  drawerEntries: [
    {
      key: 'Skills',
      order: 20,
      menu: 'tabs',
      title: ({ drawer }) => drawer.skillTitle,
      isVisible: () => AppHelper.isTabAvailable('mySkillEnabled'),
      path: ['HOME_VIEW', 'HOME_TAB_TRIGGER', 'SKILL_TAB_ITEM'],
      widget: MaxedSingleWidgetViewKeys.SKILLS,
    },
  ],
};
