import { CurrentLanguage } from './CurrentLanguage';

/** A text with its values filled in, in the words that the organisation has chosen for modules, skills and the like. */
export const inOwnTerms = (text: string | null | undefined, values?: Record<string, unknown>): string =>
  CurrentLanguage.stringTemplateParser(text, values);
