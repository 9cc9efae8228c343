import type { RubricElement } from '../../AssignmentAPIHelper';

/** What a typed text means as a score; undefined when it is not to be taken. A typed 0 stays a text: 0 is no score. */
export function scoreOf(text: string, targetScore: number): number | string | undefined {
  if (text === '') return '';
  const score = Number.parseInt(text, 10);
  if (Number.isNaN(score) || score < 0 || score > targetScore) return undefined;
  return score === 0 ? text : score;
}

/** As the web app takes them: null where there is no score. */
export const gradesOf = (elements: RubricElement[]): RubricElement[] =>
  elements.map((element) => ({ ...element, score: element.score || null }));
