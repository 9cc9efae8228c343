import { AppHelper } from '../core/AppHelper';
import { pop, tellThen } from '../shell/navigation/headers/backRules';
import { sharedHeader } from '../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature } from '../shell/registry';
import { notificationHandlers } from './notificationHandlers';

const ownHeader = { headerShown: false };

export const skills: Feature = {
  screens: {
    DETAILED_SKILL_VIEW: { header: ownHeader },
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
    PDF_VIEWER: {
      load: async () => (await import('../media/viewers/PdfViewer')).PdfViewer,
      header: stackHeader({ titleParam: 'title' }),
    },
    PENDING_SKILL_ASSESSMENT: {
      header: stackHeader({ titleParam: 'headerTitle', text: ({ mySkills }) => mySkills.skillAssessment }),
    },
    SKILL_ASSESSMENT_REQUEST_VIEW: {
      header: stackHeader({ titleParam: 'headerTitle', text: () => 'Reportee Skill Assessment' }),
    },
    SKILL_DETAILED_VIEW: { secureAs: 'SKILL_DETAILED_VIEW', header: ownHeader },
    SKILL_EXPLORE_VIEW: {
      secureAs: 'SKILL_EXPLORE_VIEW',
      header: stackHeader({ text: ({ explore }) => explore.addSkillText, back: tellThen('onGoBack', pop) }),
    },
    SKILL_RATING_LIST_VIEW: { header: stackHeader({ titleParam: 'headerTitle' }) },
    SKILL_SCREEN_VIEW: { secureAs: 'SKILL_SCREEN_VIEW', header: ownHeader },
  },
  drawerEntries: [
    {
      key: 'Skills',
      order: 20,
      menu: 'tabs',
      title: ({ drawer }) => drawer.skillTitle,
      isVisible: () => AppHelper.isTabAvailable('mySkillEnabled'),
      path: ['HOME_VIEW', 'HOME_TAB_TRIGGER', 'SKILL_TAB_ITEM'],
    },
  ],
  notificationHandlers,
};
