import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { DashboardWidgetKeys } from '../../../core/settings/DashboardWidgetKeys';

const titles: Record<string, () => string> = {
  [DashboardWidgetKeys.SKILLS]: () => CurrentLanguage.Language.terms.skillsFull,
  [DashboardWidgetKeys.CUSTOM_TODO]: () => CurrentLanguage.Language.drawer.moduleTitle,
  [DashboardWidgetKeys.TODO]: () => CurrentLanguage.Language.drawer.moduleTitle,
  [DashboardWidgetKeys.RECOMMENDED_MODULES]: () => CurrentLanguage.Language.explore.recommendedModulesText,
  [DashboardWidgetKeys.CONTINUE_LEARNING]: () => CurrentLanguage.Language.module.continueLearningModulesTitle,
  [DashboardWidgetKeys.MY_TEAMS]: () => CurrentLanguage.Language.team.myTeamsTitle,
  [DashboardWidgetKeys.LIVE_NOW]: () => CurrentLanguage.Language.liveClass.liveModuleTitle,
  [DashboardWidgetKeys.TRENDING_MODULES]: () => CurrentLanguage.Language.module.trendingModulesTitle,
  [DashboardWidgetKeys.PROGRAM]: () => CurrentLanguage.Language.module.myProgramTitle,
  [DashboardWidgetKeys.JOURNEY]: () => CurrentLanguage.Language.journey.title,
  [DashboardWidgetKeys.LEARNING_PARTNERS]: () => CurrentLanguage.Language.module.learningPartnersTitle,
  [DashboardWidgetKeys.GLITRUN_LEARNING]: () => CurrentLanguage.Language.module.glitrunLearningTitle,
  [DashboardWidgetKeys.COMPLETED_MODULES]: () => CurrentLanguage.Language.drawer.completedModulesTitle,
  [DashboardWidgetKeys.LEARNING_PROGRESS]: () => CurrentLanguage.Language.drawer.yourLearningDashboard,
  [DashboardWidgetKeys.MY_CERTIFICATES]: () => CurrentLanguage.Language.module.myCertificatesTitle,
  [DashboardWidgetKeys.COACHING]: () => CurrentLanguage.Language.drawer.alert.importantUpdate,
};

/** The title of a dashboard widget whose own title has not loaded yet. */
export const placeholderTitle = (widgetKey = ''): string => fillTerms(titles[widgetKey]?.() ?? '');
