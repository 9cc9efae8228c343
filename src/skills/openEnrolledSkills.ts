import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import type { AppNavigation } from '../core/Navigation';
import { RouteNames } from '../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../shell/widgets/MaxedSingleWidgetViewKeys';

/** Back to the whole list where it is open; it keeps the search that it gave its header. */
export const openEnrolledSkills = (
  navigation: AppNavigation,
  title = inOwnTerms(CurrentLanguage.Language.mySkills.enrolledSkills),
) =>
  navigation.navigate(
    RouteNames.MAXED_SINGLE_WIDGET_VIEW,
    { key: MaxedSingleWidgetViewKeys.MY_SKILL_WIDGET, title },
    { pop: true, merge: true },
  );
