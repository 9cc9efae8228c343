import { parseJson } from '../../core/lib/parseJson';
import type { AssignmentQuestionResponse } from './AssignmentQuestionResponse';
import { parseBlocksToText } from './answerText';
import type { Answer } from './useAssignment';

/** By question, each with what it was to replace: the saved text, and those sent since that may have got there. */
type UnsavedTexts = Record<string, [text: string, ...replaced: string[]]>;

/** Also when it was changed back: the server may hold what was sent meanwhile. */
export const isUnsaved = ({ responseText, responseRawText, sentTexts }: Answer) =>
  sentTexts.length > 0 || responseText !== parseBlocksToText(responseRawText);

/** What the server does not have yet, as a draft keeps it; "" for nothing. */
export function unsavedTexts(questions: AssignmentQuestionResponse[], answers: Answer[]): string {
  const texts: UnsavedTexts = {};
  for (const [index, answer] of answers.entries()) {
    if (!isUnsaved(answer)) continue;
    const { responseText, responseRawText, sentTexts } = answer;
    texts[questions[index].questionId] = [responseText, parseBlocksToText(responseRawText), ...sentTexts];
  }
  return Object.keys(texts).length > 0 ? JSON.stringify(texts) : '';
}

/** What the learner goes on with: the draft, and below it what was saved on another device since. */
export function textToGoOnWith(
  draft: string,
  { questionId, responseRawText }: AssignmentQuestionResponse,
): string {
  const saved = parseBlocksToText(responseRawText);
  const [text, ...replaced] = parseJson<UnsavedTexts>(draft)?.[questionId] ?? [saved, saved];
  if (replaced.includes(saved) || text.includes(saved)) return text;
  return saved.includes(text) ? saved : `${text}\n${saved}`;
}
