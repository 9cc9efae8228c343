import { AppHelper } from '../../core/AppHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { Feature, HomeTabRow } from '../../shell/registry';

/** A list of skills that the organisation sets up itself: its name, its texts and where the skills come from. */
function configuredSkills(order: number, routeName: string): HomeTabRow {
  const config = () => AppHelper.getTabBarConfig(routeName);
  return {
    load: async () => (await import('./SkillListViewTemplate')).SkillListViewTemplate,
    order,
    label: (_texts, count) => `${config().tabName ?? ''} ${count}`,
    isVisible: () => config().apiUrl,
  };
}

export const homeTabs: Feature['homeTabs'] = {
  FREE_SKILL_TAB_ITEM: configuredSkills(20, RouteNames.FREE_SKILL_TAB_ITEM),
  PAID_SKILL_TAB_ITEM: configuredSkills(30, RouteNames.PAID_SKILL_TAB_ITEM),
  EXPLORE_TAB_ITEM: {
    load: async () => (await import('../explore/MyExplorerView')).MyExplorerView,
    order: 50,
    label: ({ explore }) => explore.title,
  },
  COMPLETED_SKILL_TAB_ITEM: configuredSkills(60, RouteNames.COMPLETED_SKILL_TAB_ITEM),
};
