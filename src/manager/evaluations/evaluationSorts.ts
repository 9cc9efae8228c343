import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { byDate, byText, reversed } from '../../core/lib/compare';
import type { SortOption } from '../../skills/skillSorts';
import { SURVEY_SORT_KEYS } from '../../ui/filters/sortKeys';

const { A_TO_Z, Z_TO_A, COMPLETION_DATE, DUE_DATE } = SURVEY_SORT_KEYS;

/** Sort orders for lists of surveys. The sort functions change the given list itself. */
export const evaluationSorts = {
  sortOptions(isPending: boolean): SortOption[] {
    const { aToZ, zToA, dueDate, completionDate } = CurrentLanguage.Language.filter;
    return [
      { key: A_TO_Z, display: aToZ },
      { key: Z_TO_A, display: zToA },
      isPending ? { key: DUE_DATE, display: dueDate } : { key: COMPLETION_DATE, display: completionDate },
    ];
  },

  sortSurveys<Row extends object>(key: string, surveys: Row[], isPending: boolean): Row[] {
    if (key === A_TO_Z) return surveys.sort(byText('evaluationName'));
    if (key === Z_TO_A) return surveys.sort(reversed(byText('evaluationName')));
    return surveys.sort(isPending ? byDate('evaluationEndDate') : byText('completedOn'));
  },

  /** Completed surveys first, then those with the latest due date. */
  sortSurveyByDueDate(surveys: any[]): void {
    const byDueDate = byDate('evaluationEndDate', -1);
    surveys.sort(
      (first, second) => second.evaluationStatus - first.evaluationStatus || byDueDate(first, second),
    );
  },
};
