type Curried2 = { (first: string, text: string): string; (first: string): (text: string) => string };

const curry2 = (join: (first: string, text: string) => string): Curried2 =>
  ((first: string, text?: string) =>
    text === undefined ? (later: string) => join(first, later) : join(first, text)) as Curried2;

export const addPrefix = curry2((prefix, text) => prefix + text);

export const addSuffix = curry2((suffix, text) => text + suffix);

export const escapeForwardSlashes = (text: string) => text.replace(/\//g, '\\/');

type Replace = {
  (pattern: RegExp, replacement: string, text: string): string;
  (pattern: RegExp, replacement: string): (text: string) => string;
  (
    pattern: RegExp,
  ): { (replacement: string, text: string): string; (replacement: string): (text: string) => string };
};

const replaceAll = (pattern: RegExp, replacement: string, text: string) =>
  text.replace(pattern.global ? pattern : new RegExp(pattern.source, `${pattern.flags}g`), replacement);

export const replaceAllTextOccurrences = ((pattern: RegExp, replacement?: string, text?: string) => {
  if (replacement === undefined) return curry2((later, into) => replaceAll(pattern, later, into));
  return text === undefined
    ? (into: string) => replaceAll(pattern, replacement, into)
    : replaceAll(pattern, replacement, text);
}) as Replace;

export const createRegexPattern = (text: string) => new RegExp(text);

export const regexTest = (pattern: RegExp, text: string) => pattern.test(text);

export const removeQueryParams = (url: string) => url.split('?', 1)[0];

export const unique = <T>(list: readonly T[]): T[] => [...new Set(list)];

/** Whether a quiz was passed; some services send the flag as text. */
export const isTrueOrFalse = (flag: unknown): boolean =>
  flag === true || String(flag).toLowerCase() === 'true';
