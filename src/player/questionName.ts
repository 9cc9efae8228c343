import { AppHelper } from '../core/AppHelper';
import { htmlToText } from '../ui/html/htmlToText';

/** The question's plain text, as the name that a screen reader gives to its group of answers. */
export function questionName(question: string | null | undefined): string | undefined {
  const text = question ?? '';
  return (AppHelper.isRichText(text) ? htmlToText(text) : text).trim() || undefined;
}
