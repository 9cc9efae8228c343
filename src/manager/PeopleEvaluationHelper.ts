import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { joinMembers } from '../core/lib/joinMembers';
import { parseJson } from '../core/lib/parseJson';
import { skillSorts } from '../skills/skillSorts';
import { evaluationLooks } from './evaluations/evaluationLooks';
import { evaluationSorts } from './evaluations/evaluationSorts';

/** Titles, icons, colours and sort orders for lists of evaluations, surveys, trainings and skills. */
export const PeopleEvaluationHelper = joinMembers(evaluationLooks, evaluationSorts, skillSorts, {
  /** Whether a notification's data came as the JSON text of a record. */
  isEventDataJSONOrNot: (text: unknown): boolean => typeof parseJson(text) === 'object',

  evaluationStatusDropDownOptions() {
    const { pending, completedText } = CurrentLanguage.Language.common;
    return [
      { id: 0, label: pending },
      { id: 1, label: completedText },
    ];
  },
});
