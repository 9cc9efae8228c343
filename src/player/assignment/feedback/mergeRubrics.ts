import type { RubricElement } from '../../AssignmentAPIHelper';
import type { RubricGrade } from '../AssignmentQuestionResponse';

/**
 * Adds the learner's scores to the elements of a rubric. They are matched by id; scores without an id by
 * their position.
 */
export function mergeRubrics(elements: RubricElement[], grades: RubricGrade[]): RubricElement[] {
  const byPlace = grades.map((grade) => (grade.rubricId == null ? grade : undefined));
  return elements.map((element, index) => {
    const grade =
      grades.find(({ rubricId }) => String(rubricId) === String(element.rubricId)) ?? byPlace[index];
    return { ...grade, ...element, score: grade?.score ?? element.score };
  });
}
