import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../shell/widgets/MaxedSingleWidgetViewKeys';

export const openEnrolledSkills = (navigation: any) =>
  navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
    key: MaxedSingleWidgetViewKeys.MY_SKILL_WIDGET,
    title: inOwnTerms(CurrentLanguage.Language.mySkills.enrolledSkills),
  });
