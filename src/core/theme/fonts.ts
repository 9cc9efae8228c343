import { deviceInfo } from '../../platform/device';
import { editionChecks } from '../editions/editionChecks';

export const baseFontSize = (pixelRatio: number) => {
  if (pixelRatio < 1) return 12;
  return pixelRatio === 3 || pixelRatio === 3.5 ? 16 : 14;
};

const base = baseFontSize(deviceInfo.pixelRatio);

export const FontSizes = {
  XXXSMALL: base - 8,
  XXSMALL: base - 6,
  XSMALL: base - 4,
  SMALL: base - 2,
  NORMAL: base,
  MEDIUM: base + 2,
  LARGE: base + 4,
  XLARGE: base + 6,
  XXLARGE: base + 8,
  XXXLARGE: base + 10,
};

const nunitoSans = {
  THIN: 'NunitoSans-Regular',
  NORMAL: 'NunitoSans-Regular',
  MEDIUM: 'NunitoSans-Regular',
  SEMIBOLD: 'NunitoSans-SemiBold',
  BOLD: 'NunitoSans-Bold',
};

const robotoCondensed: typeof nunitoSans = {
  THIN: 'RobotoCondensed-Light',
  NORMAL: 'RobotoCondensed-Light',
  MEDIUM: 'RobotoCondensed-Regular',
  SEMIBOLD: 'RobotoCondensed-Regular',
  BOLD: 'RobotoCondensed-Bold',
};

let chosen: typeof nunitoSans | undefined;
const faces = () => (chosen ??= editionChecks.isGepleirt() ? robotoCondensed : nunitoSans);

/** The edition is read when a font is first used: this file loads before the edition is known. */
export const FontFamily = {
  get THIN() {
    return faces().THIN;
  },
  get NORMAL() {
    return faces().NORMAL;
  },
  get MEDIUM() {
    return faces().MEDIUM;
  },
  get SEMIBOLD() {
    return faces().SEMIBOLD;
  },
  get BOLD() {
    return faces().BOLD;
  },
};

/** The font files that replace the web fonts named in flashcards. */
export const FlashcardFontFamily = {
  ROBOTO: {
    LIGHT: 'Roboto-Light',
    REGULAR: 'Roboto-Regular',
    THIN: 'Roboto-Thin',
    ITALIC: 'Roboto-Italic',
    LIGHTITALIC: 'Roboto-LightItalic',
    BOLD: 'Roboto-Bold',
    BOLDITALIC: 'Roboto-BoldItalic',
  },
  RALEWAY: { REGULAR: 'Raleway-Regular', BOLD: 'Raleway-Bold' },
  OSWALD: { LIGHT: 'Oswald-Light', REGULAR: 'Oswald-Regular', BOLD: 'Oswald-Bold' },
  OPENSANSCONDENSED: {
    LIGHT: 'OpenSansCondensed-Light',
    LIGHTITALIC: 'OpenSansCondensed-LightItalic',
    BOLD: 'OpenSansCondensed-Bold',
  },
  MONTSERRAT: { REGULAR: 'Montserrat-Regular', BOLD: 'Montserrat-Bold' },
  LATO: { REGULAR: 'Lato-Regular', BOLD: 'Lato-Bold' },
  SOURCESANSPRO: { REGULAR: 'SourceSansPro-Regular', BOLD: 'SourceSansPro-Bold' },
};

export const FontStyles = { NORMAL: 'normal', ITALIC: 'italic' } as const;

/** Each weight is a font file of its own. */
export const FontWeights = { NORMAL: 'normal' } as const;
