import { AppHelper } from '../core/AppHelper';
import { htmlToText } from '../ui/html/htmlToText';

/** What a screen reader calls a group of answers: the question, plain or rich text. */
export function questionName(question: string | null | undefined): string | undefined {
  const text = question ?? '';
  return (AppHelper.isRichText(text) ? htmlToText(text) : text).trim() || undefined;
}
