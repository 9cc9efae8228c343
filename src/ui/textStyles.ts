import type { TextStyle } from 'react-native';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { FontFamily, FontSizes, FontWeights } from '../core/theme/fonts';
import { deviceInfo } from '../platform/device';

/** `FontSizes` has smaller sizes, but nobody could read them. */
export const SMALLEST_TEXT = 11;
const SMALLEST_STATE = 12;
const ANDROID_9 = 28;

const types = {
  THIN: ['THIN', 'NORMAL'],
  NORMAL: ['NORMAL', 'NORMAL'],
  MEDIUM: ['MEDIUM', 'NORMAL'],
  SEMIBOLD: ['SEMIBOLD', 'NORMAL'],
  BOLD: ['BOLD', 'NORMAL'],
  XXSNORMAL: ['NORMAL', 'XXSMALL'],
  XXSSEMIBOLD: ['SEMIBOLD', 'XXSMALL'],
  XXSBOLD: ['BOLD', 'XXSMALL'],
  XSTHIN: ['THIN', 'XSMALL'],
  XSNORMAL: ['NORMAL', 'XSMALL'],
  XSMEDIUM: ['MEDIUM', 'XSMALL'],
  XSSEMIBOLD: ['SEMIBOLD', 'XSMALL'],
  XSBOLD: ['BOLD', 'XSMALL'],
  STHIN: ['THIN', 'SMALL'],
  STATENORMAL: ['NORMAL', 'STATE'],
  STATEMEDIUM: ['MEDIUM', 'STATE'],
  STATESEMIBOLD: ['SEMIBOLD', 'STATE'],
  STATEBOLD: ['BOLD', 'STATE'],
  SNORMAL: ['NORMAL', 'SMALL'],
  SMEDIUM: ['MEDIUM', 'SMALL'],
  SSEMIBOLD: ['SEMIBOLD', 'SMALL'],
  SBOLD: ['BOLD', 'SMALL'],
  MNORMAL: ['NORMAL', 'MEDIUM'],
  MMEDIUM: ['MEDIUM', 'MEDIUM'],
  MSEMIBOLD: ['SEMIBOLD', 'MEDIUM'],
  MBOLD: ['BOLD', 'MEDIUM'],
  LNORMAL: ['NORMAL', 'LARGE'],
  LSEMIBOLD: ['SEMIBOLD', 'LARGE'],
  LBOLD: ['BOLD', 'LARGE'],
  XLNORMAL: ['NORMAL', 'XLARGE'],
  XLMEDIUM: ['MEDIUM', 'XLARGE'],
  XLSEMIBOLD: ['SEMIBOLD', 'XLARGE'],
  XLBOLD: ['BOLD', 'XLARGE'],
  XXLSEMIBOLD: ['SEMIBOLD', 'XXLARGE'],
  XXLBOLD: ['BOLD', 'XXLARGE'],
  XXXLTHIN: ['THIN', 'XXXLARGE'],
  XXXLBOLD: ['BOLD', 'XXXLARGE'],
  DEFAULT: ['SEMIBOLD', 'NORMAL'],
  XSMALL: ['SEMIBOLD', 'MEDIUM'],
} as const satisfies Record<string, readonly [keyof typeof FontFamily, keyof typeof FontSizes | 'STATE']>;

/** A text's face and size: an optional size prefix (XXS to XXXL, or STATE for due dates and states) and a weight. */
export type TextType = keyof typeof types;

export const TextType = Object.fromEntries(Object.keys(types).map((type) => [type, type])) as {
  readonly [Type in TextType]: Type;
};

const sizeOf = (size: keyof typeof FontSizes | 'STATE') =>
  size === 'STATE' ? Math.max(FontSizes.XSMALL, SMALLEST_STATE) : Math.max(FontSizes[size], SMALLEST_TEXT);

/**
 * The weight of a font's file. Letters that the file lacks, such as Arabic ones, come from the system's font, which
 * takes this weight. With any other, the system would thicken and blur the file's own letters.
 */
export const weightOf = (fontFamily: string): TextStyle['fontWeight'] => {
  // Before Android 9, the system thickens whatever is called bold.
  if (PlatformHelper.isAndroidApp() && Number(PlatformHelper.version) < ANDROID_9) return FontWeights.NORMAL;
  if (fontFamily.includes('-SemiBold')) return '600';
  return fontFamily.includes('-Bold') ? '700' : FontWeights.NORMAL;
};

type TypeStyle = TextStyle & { fontSize: number; fontFamily: string };

const made: Partial<Record<TextType, TypeStyle>> = {};

/** Face and size of a type, also for inputs and HTML that should match a text. */
export function textTypeStyle(type: TextType = 'NORMAL'): TypeStyle {
  const [face, size] = types[type] ?? types.NORMAL;
  return (made[type] ??= {
    fontFamily: FontFamily[face],
    fontWeight: weightOf(FontFamily[face]),
    fontSize: sizeOf(size),
  });
}

const leftToRight: TextStyle = { writingDirection: 'ltr' };
const rightToLeft: TextStyle = { writingDirection: 'rtl' };

const FIRST_LETTER = /\p{L}/u;
const LETTERS = /\p{L}/gu;
const FIGURE = /\p{N}/u;
/** A number such as "2." before an entry of a list: its full stop has to be on the side of the entry. */
const ENTRY_NUMBER = /^\s*\p{N}+[.)]\s*$/u;
export const FROM_RIGHT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

const isMostlyFromRight = (text: string) => {
  const letters = text.match(LETTERS) ?? [];
  return letters.filter((letter) => FROM_RIGHT.test(letter)).length > letters.length / 2;
};

/** Whether a text has letters of both directions. */
export const isMixed = (text: string): boolean =>
  FROM_RIGHT.test(text) && (text.match(LETTERS) ?? []).some((letter) => !FROM_RIGHT.test(letter));

/**
 * A text runs in the direction of its first letter; otherwise, its full stop would come before its first
 * word. But a mostly Arabic sentence runs from right to left even if it begins with somebody's name in Latin
 * letters. Numbers alone run from left to right in every language, or "2 / 4" would be "4 / 2". All texts
 * still begin on the layout's own side, which phones call `left` in both directions.
 */
export function directionStyle(text = ''): TextStyle {
  const isRTL = LocalesHelper.isRTL();
  const [letter] = FIRST_LETTER.exec(text) ?? [];
  const isFigures = !letter && FIGURE.test(text) && !ENTRY_NUMBER.test(text);
  const runsFromRight = letter
    ? FROM_RIGHT.test(letter) || (isRTL && isMostlyFromRight(text))
    : isRTL && !isFigures;
  if (runsFromRight === isRTL) return isRTL ? rightToLeft : leftToRight;
  const textAlign = isRTL && deviceInfo.isBrowser ? 'right' : 'left';
  return { ...(isRTL ? leftToRight : rightToLeft), textAlign };
}
