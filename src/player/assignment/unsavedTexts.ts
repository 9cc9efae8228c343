import { parseJson } from '../../core/lib/parseJson';
import type { AssignmentQuestionResponse } from './AssignmentQuestionResponse';
import { parseBlocksToText } from './answerText';
import type { Answer } from './useAssignment';

/** By question, each with the saved text that it was to replace. */
type UnsavedTexts = Record<string, [text: string, replaced: string]>;

export const isUnsaved = ({ responseText, responseRawText }: Answer) =>
  responseText !== parseBlocksToText(responseRawText);

/** What the server does not have yet, as a draft keeps it; "" for nothing. */
export function unsavedTexts(questions: AssignmentQuestionResponse[], answers: Answer[]): string {
  const texts: UnsavedTexts = {};
  for (const [index, answer] of answers.entries()) {
    if (!isUnsaved(answer)) continue;
    texts[questions[index].questionId] = [answer.responseText, parseBlocksToText(answer.responseRawText)];
  }
  return Object.keys(texts).length > 0 ? JSON.stringify(texts) : '';
}

/** What the learner goes on with: the draft, and below it what was saved on another device since. */
export function textToGoOnWith(
  draft: string,
  { questionId, responseRawText }: AssignmentQuestionResponse,
): string {
  const saved = parseBlocksToText(responseRawText);
  const [text, replaced] = parseJson<UnsavedTexts>(draft)?.[questionId] ?? [saved, saved];
  if (saved === replaced || text.includes(saved)) return text;
  return saved.includes(text) ? saved : `${text}\n${saved}`;
}
