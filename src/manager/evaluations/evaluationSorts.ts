import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { MY_SKILL_LEARNING_KEYS, SURVEY_SORT_KEYS } from '../../ui/filters/sortKeys';

interface SortRow {
  key: string;
  display: string;
}

const { A_TO_Z, Z_TO_A, COMPLETION_DATE, DUE_DATE } = SURVEY_SORT_KEYS;
const learningKeys = MY_SKILL_LEARNING_KEYS;

type Compare<Row> = (first: Row, second: Row) => number;

const reversed =
  <Row>(compare: Compare<Row>): Compare<Row> =>
  (first, second) =>
    compare(second, first);

const byText =
  (field: string): Compare<any> =>
  (first, second) =>
    String(first[field] ?? '').localeCompare(String(second[field] ?? ''));

const byCharacter: Compare<any> = ({ name: first }, { name: second }) =>
  first === second ? 0 : first < second ? -1 : 1;

const timeOf = (date: unknown) => (date ? new Date(date as string).getTime() : Number.NaN);

/** Rows without a date come last in both directions. */
const byDate =
  (field: string, direction: 1 | -1 = 1): Compare<any> =>
  (first, second) => {
    const times = [first, second].map((row) => timeOf(row[field]));
    const [isUndated, isOtherUndated] = times.map(Number.isNaN);
    if (isUndated || isOtherUndated) return Number(isUndated) - Number(isOtherUndated);
    return (times[0] - times[1]) * direction;
  };

const byPin: Compare<any> = (first, second) =>
  Number(second.isSkillPinned === true) - Number(first.isSkillPinned === true);

const learningSorts: Record<string, Compare<any> | undefined> = {
  [learningKeys.A_TO_Z]: byText('name'),
  [learningKeys.Z_TO_A]: reversed(byText('name')),
  [learningKeys.ENROLLMENT_DATE_ASCENDING]: byDate('publishDate'),
  [learningKeys.ENROLLMENT_DATE_DESCENDING]: byDate('publishDate', -1),
  [learningKeys.DUE_DATE_ASCENDING]: byDate('moduleDueDate'),
  [learningKeys.DUE_DATE_DESCENDING]: byDate('moduleDueDate', -1),
};

/** Sort orders for lists of surveys and skills. The sort functions change the given list itself. */
export const evaluationSorts = {
  sortOptions(isPending: boolean): SortRow[] {
    const { aToZ, zToA, dueDate, completionDate } = CurrentLanguage.Language.filter;
    return [
      { key: A_TO_Z, display: aToZ },
      { key: Z_TO_A, display: zToA },
      isPending ? { key: DUE_DATE, display: dueDate } : { key: COMPLETION_DATE, display: completionDate },
    ];
  },

  sortOptionsMySkillLearning(): SortRow[] {
    const { mySkills } = CurrentLanguage.Language;
    return [
      ...evaluationSorts.sortOptionsKeysAlphabetOrder(),
      { key: learningKeys.ENROLLMENT_DATE_ASCENDING, display: mySkills.enrollmentDateAscending },
      { key: learningKeys.ENROLLMENT_DATE_DESCENDING, display: mySkills.enrollmentDateDescending },
      { key: learningKeys.DUE_DATE_DESCENDING, display: mySkills.dueDateDescending },
      { key: learningKeys.DUE_DATE_ASCENDING, display: mySkills.dueDateAscending },
    ];
  },

  sortOptionsKeysAlphabetOrder(): SortRow[] {
    const { skillNameAtoZ, skillNameZtoA } = CurrentLanguage.Language.mySkills;
    return [
      { key: learningKeys.A_TO_Z, display: fillTerms(skillNameAtoZ) },
      { key: learningKeys.Z_TO_A, display: fillTerms(skillNameZtoA) },
    ];
  },

  sortSurveys<Row extends object>(key: string, surveys: Row[], isPending: boolean): Row[] {
    if (key === A_TO_Z) return surveys.sort(byText('evaluationName'));
    if (key === Z_TO_A) return surveys.sort(reversed(byText('evaluationName')));
    return surveys.sort(isPending ? byDate('evaluationEndDate') : byText('completedOn'));
  },

  sortSkillListView<Row extends object>(key: string, skills: Row[]): Row[] | undefined {
    if (key !== learningKeys.A_TO_Z && key !== learningKeys.Z_TO_A) return undefined;
    const byName = key === learningKeys.A_TO_Z ? byCharacter : reversed(byCharacter);
    return skills.sort((first, second) => byPin(first, second) || byName(first, second));
  },

  sortMySkillLearning<Row extends object>(key: string, items: Row[]): Row[] | undefined {
    const compare = learningSorts[key];
    return compare && items.sort(compare);
  },

  /** Completed surveys first, then those with the latest due date. */
  sortSurveyByDueDate(surveys: any[]): void {
    const byDueDate = byDate('evaluationEndDate', -1);
    surveys.sort(
      (first, second) => second.evaluationStatus - first.evaluationStatus || byDueDate(first, second),
    );
  },
};
