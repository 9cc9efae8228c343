import { declarations } from './inlineStyle';

const roman: [number, string][] = [
  [1000, 'm'],
  [900, 'cm'],
  [500, 'd'],
  [400, 'cd'],
  [100, 'c'],
  [90, 'xc'],
  [50, 'l'],
  [40, 'xl'],
  [10, 'x'],
  [9, 'ix'],
  [5, 'v'],
  [4, 'iv'],
  [1, 'i'],
];

function toRoman(number: number): string {
  let rest = number;
  let text = '';
  for (const [value, letters] of roman) {
    for (; rest >= value; rest -= value) text += letters;
  }
  return text;
}

function toLetters(number: number): string {
  const before = Math.floor((number - 1) / 26);
  return (before > 0 ? toLetters(before) : '') + String.fromCharCode(97 + ((number - 1) % 26));
}

const MAX_COUNT = 4000;

const DISC = 'disc';
const NONE = 'none';

/** The names of marks in styles, with the `type` that lists have for the same mark. */
const marks = new Map([
  [NONE, NONE],
  [DISC, DISC],
  ['circle', DISC],
  ['square', DISC],
  ['decimal', '1'],
  ['lower-alpha', 'a'],
  ['lower-latin', 'a'],
  ['upper-alpha', 'A'],
  ['upper-latin', 'A'],
  ['lower-roman', 'i'],
  ['upper-roman', 'I'],
]);

/** The type of mark that the style of a list or an item asks for. */
export const styledMark = (style: string | undefined): string | undefined =>
  declarations(style)
    .filter(([property]) => property === 'list-style-type' || property === 'list-style')
    .flatMap(([, value]) => {
      const named = value
        .toLowerCase()
        .split(/\s+/)
        .flatMap((word) => marks.get(word) ?? []);
      // In "disc outside none", only the picture is none.
      return named.find((mark) => mark !== NONE) ?? named.slice(0, 1);
    })
    .at(-1);

/**
 * What stands before an item; `type` is "1", "a", "A", "i", "I", "disc" or "none". Undefined for a bullet, and
 * empty for no mark at all.
 */
export function listMarker(number: number, type: string): string | undefined {
  if (type === DISC) return undefined;
  if (type === NONE) return '';
  if (number < 1 || number >= MAX_COUNT || !/^[ai]$/i.test(type)) return `${number}.`;
  const text = type.toLowerCase() === 'a' ? toLetters(number) : toRoman(number);
  return `${type === type.toUpperCase() ? text.toUpperCase() : text}.`;
}
