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

/** What stands before a numbered item; `type` is the list's: "1", "a", "A", "i" or "I". */
export function listMarker(number: number, type = '1'): string {
  if (number < 1 || number >= MAX_COUNT || !/^[ai]$/i.test(type)) return `${number}.`;
  const text = type.toLowerCase() === 'a' ? toLetters(number) : toRoman(number);
  return `${type === type.toUpperCase() ? text.toUpperCase() : text}.`;
}
