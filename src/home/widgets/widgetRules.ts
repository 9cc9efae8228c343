import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys as Keys } from '../../core/settings/DashboardWidgetKeys';

interface WidgetRule {
  /** If this returns false, the widget is left out, whatever the configuration says. */
  isAvailable?: () => unknown;
  /** Loads together with the dashboard, before it has been seen. */
  isImmediate?: boolean;
  /**
   * The widget's approximate height, so that little moves when it has loaded; 0 if it often has nothing to
   * show.
   */
  height?: number;
  placeholderItems?: number;
  /** The heading of a widget that has the same one in every organisation. */
  title?: () => string;
}

const hasReportees = () => AppHelper.getAppUser()?.hasReportees;

/** Rules for single widgets, by their key. */
export const widgetRules: Readonly<Record<string, WidgetRule | undefined>> = {
  [Keys.BANNER]: { isImmediate: true, height: 310 },
  [Keys.LIVE_NOW]: { height: 0 },
  [Keys.LEARNING_PROGRESS]: { height: 330 },
  [Keys.CONTINUE_LEARNING]: { height: 344 },
  [Keys.TODO]: { height: 326 },
  [Keys.SKILLS]: { height: 294 },
  [Keys.MY_SKILLS]: { height: 465, title: () => CurrentLanguage.Language.mySkills.title },
  [Keys.PROGRAM]: { height: 316 },
  [Keys.COMPLETED_MODULES]: { isAvailable: () => false },
  [Keys.PAID_SKILLS]: { isAvailable: () => !AppHelper.IsIosInReview },
  [Keys.MY_TEAMS]: { isAvailable: () => ApplicationSettingsHelper.isTeamsAvailable() },
  [Keys.RECOMMENDED_MODULES]: { height: 387 },
  [Keys.TRENDING_MODULES]: {
    isAvailable: () => ApplicationSettingsHelper.isTrendingModulesAvailable(),
    height: 341,
  },
  [Keys.COACHING]: {
    isAvailable: () => ApplicationSettingsHelper.canShowCoachingModule && hasReportees(),
    placeholderItems: 1,
  },
  [Keys.MY_REPORTEES]: { isAvailable: () => AppHelper.isKpiMetricV2() && hasReportees() },
};
