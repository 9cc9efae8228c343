import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';

export const openSkill = (navigation: any, skillId: number) =>
  navigateToScreen(navigation, RouteNames.SKILL_SCREEN_VIEW, { skillId, isDeepLinking: false });
