import { parseJson } from '../../core/lib/parseJson';
import type { AssignmentQuestionResponse } from './AssignmentQuestionResponse';
import { parseBlocksToText } from './answerText';
import type { Answer } from './useAssignment';

/** By question: the unsaved text, then all texts that the server may have in its place. */
type UnsavedTexts = Record<string, [text: string, ...replaced: string[]]>;

/** A text may be unsaved though it equals the saved one: the server may have got another text in between. */
export const isUnsaved = ({ responseText, responseRawText, sentTexts }: Answer) =>
  sentTexts.length > 0 || responseText !== parseBlocksToText(responseRawText);

/** The texts that the server doesn't have yet, as JSON for the draft on this device; "" if there are none. */
export function unsavedTexts(questions: AssignmentQuestionResponse[], answers: Answer[]): string {
  const texts: UnsavedTexts = {};
  for (const [index, answer] of answers.entries()) {
    if (!isUnsaved(answer)) continue;
    const { responseText, responseRawText, sentTexts } = answer;
    texts[questions[index].questionId] = [responseText, parseBlocksToText(responseRawText), ...sentTexts];
  }
  return Object.keys(texts).length > 0 ? JSON.stringify(texts) : '';
}

/** The text to start with: the draft, and below it what another device has saved since. */
export function textToGoOnWith(
  draft: string,
  { questionId, responseRawText }: AssignmentQuestionResponse,
): string {
  const saved = parseBlocksToText(responseRawText);
  const [text, ...replaced] = parseJson<UnsavedTexts>(draft)?.[questionId] ?? [saved, saved];
  if (replaced.includes(saved) || text.includes(saved)) return text;
  return saved.includes(text) ? saved : `${text}\n${saved}`;
}
