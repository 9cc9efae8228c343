import type { RubricElement } from '../../../manager/AssignmentAPIHelper';
import type { RubricGrade } from '../AssignmentQuestionResponse';

/**
 * The elements of a rubric with the learner's scores. Those belong together by their id; only scores without one stand
 * in the order of the elements.
 */
export function mergeRubrics(elements: RubricElement[], grades: RubricGrade[]): RubricElement[] {
  const byPlace = grades.map((grade) => (grade.rubricId == null ? grade : undefined));
  return elements.map((element, index) => {
    const grade =
      grades.find(({ rubricId }) => String(rubricId) === String(element.rubricId)) ?? byPlace[index];
    return { ...grade, ...element, score: grade?.score ?? element.score };
  });
}
