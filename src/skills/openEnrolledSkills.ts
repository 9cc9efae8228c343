import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import type { AppNavigation } from '../core/Navigation';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../shell/widgets/MaxedSingleWidgetViewKeys';

/** Opens the whole list of the learner's skills, or goes back to it if it is open. */
export const openEnrolledSkills = (
  navigation: AppNavigation,
  title = fillTerms(CurrentLanguage.Language.mySkills.enrolledSkills),
) =>
  navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
    key: MaxedSingleWidgetViewKeys.MY_SKILL_WIDGET,
    title,
  });
