import { AppHelper } from '../core/AppHelper';
import { htmlToText } from '../ui/html/htmlToText';

/** What a screen reader calls a group of answers: the question, plain or rich text. */
export const questionName = (question = ''): string | undefined =>
  (AppHelper.isRichText(question) ? htmlToText(question) : question).trim() || undefined;
