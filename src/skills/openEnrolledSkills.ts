import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import { RouteNames } from '../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../shell/widgets/MaxedSingleWidgetViewKeys';

/** Back to the whole list where it is open; it keeps the search that it gave its header. */
export const openEnrolledSkills = (navigation: any) =>
  navigation.navigate(
    RouteNames.MAXED_SINGLE_WIDGET_VIEW,
    {
      key: MaxedSingleWidgetViewKeys.MY_SKILL_WIDGET,
      title: inOwnTerms(CurrentLanguage.Language.mySkills.enrolledSkills),
    },
    { pop: true, merge: true },
  );
