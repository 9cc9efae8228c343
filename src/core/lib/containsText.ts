/** Latin, Greek, Cyrillic and Arabic letters, of which some hold an accent or a hamza. */
const LETTERS = /[\u00c0-\u04ff\u0622-\u0626\u06c0-\u06d3\u1e00-\u1fff]/g;
/** Accents and vowel signs of these scripts. In other scripts, such marks make a different word. */
const MARKS = /[\u0300-\u036f\u064b-\u0655\u0670]/g;
/** Letters from which `normalize` separates no accent, though people type them without one. */
const BASE_LETTERS: Record<string, string> = { ı: 'i', ł: 'l', ø: 'o', đ: 'd', ß: 'ss' };

const plain = (text: string) =>
  text
    .toLowerCase()
    // Each letter by itself: in a whole text, `normalize` would also reorder the marks.
    .replace(LETTERS, (letter) => letter.normalize('NFD'))
    .replace(MARKS, '')
    .replace(/[ıłøđß]/g, (letter) => BASE_LETTERS[letter])
    .replace(/\s+/g, ' ');

/** Whether a text contains what was typed. Capitals, accents, double and surrounding spaces don't count. */
export const containsText = (text: string | null | undefined, typed: string): boolean =>
  // Phone keyboards add a space after a word that they suggest.
  plain(text ?? '').includes(plain(typed.trim()));
