import { plainText } from '../ui/html/plainText';

/** The question's plain text, as the name that a screen reader gives to its group of answers. */
export const questionName = (question: string | null | undefined): string | undefined =>
  plainText(question).trim() || undefined;
