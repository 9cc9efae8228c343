import type { Navigation } from '../../core/Navigation';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';

export const openSkill = (navigation: Navigation, skillId: number) =>
  navigateToScreen(navigation, RouteNames.SKILL_SCREEN_VIEW, { skillId, isDeepLinking: false });
