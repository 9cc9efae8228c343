import { plainDigits } from '../../../core/lib/plainDigits';
import { withoutHiddenMarks } from '../../../core/lib/withoutHiddenMarks';
import type { RubricElement } from '../../../player/AssignmentAPIHelper';

/** The score for a typed text, undefined to ignore the input. A typed 0 stays text: 0 counts as no score. */
export function scoreOf(typed: string, targetScore: number): number | string | undefined {
  const text = plainDigits(withoutHiddenMarks(typed));
  if (text === '') return '';
  const score = Number.parseInt(text, 10);
  if (Number.isNaN(score) || score < 0 || score > targetScore) return undefined;
  return score === 0 ? text : score;
}

/** The grades as the web app expects them, with null for a missing score. */
export const gradesOf = (elements: RubricElement[]): RubricElement[] =>
  elements.map((element) => ({ ...element, score: element.score || null }));
