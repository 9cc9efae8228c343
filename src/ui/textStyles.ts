import type { TextStyle } from 'react-native';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { FontFamily, FontSizes, FontWeights } from '../core/theme/fonts';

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
} as const satisfies Record<string, readonly [keyof typeof FontFamily, keyof typeof FontSizes]>;

/** A text's face and size: an optional size prefix (XXS to XXXL) and a weight. */
export type TextType = keyof typeof types;

export const TextType = Object.fromEntries(Object.keys(types).map((type) => [type, type])) as {
  readonly [Type in TextType]: Type;
};

type TypeStyle = TextStyle & { fontSize: number; fontFamily: string };

const made: Partial<Record<TextType, TypeStyle>> = {};

/** Face and size of a type, also for inputs and HTML that should match a text. */
export function textTypeStyle(type: TextType = 'NORMAL'): TypeStyle {
  const [face, size] = types[type] ?? types.NORMAL;
  return (made[type] ??= {
    fontFamily: FontFamily[face],
    fontSize: FontSizes[size],
  });
}

const leftToRight: TextStyle = { writingDirection: 'ltr' };
const rightToLeft: TextStyle = { writingDirection: 'rtl' };

export const directionStyle = () => (LocalesHelper.isRTL() ? rightToLeft : leftToRight);

/** The face carries the weight; a second one from the system would blur it. */
export const fontWeight: TextStyle = { fontWeight: FontWeights.NORMAL };
