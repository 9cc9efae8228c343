import { FlashcardFontFamily, FontFamily } from '../../../core/theme/fonts';

type Face = keyof typeof FontFamily;
type Pair = [regular: Face, bold: Face] | { REGULAR: string; BOLD: string };

const plain: Pair = ['NORMAL', 'BOLD'];
const { LATO, MONTSERRAT, OPENSANSCONDENSED, OSWALD, RALEWAY, ROBOTO, SOURCESANSPRO } = FlashcardFontFamily;

/**
 * The fonts that authors can choose, spelled as their editor stores them (misspellings included), and the
 * app's fonts that replace them.
 */
const faces: Record<string, Pair | undefined> = {
  'Arial,Helvetica,sans-serif': plain,
  'Georgia,serif': plain,
  'Impact,Charcoal,sans-serif': plain,
  'Tahoma,Geneva,sans-serif': plain,
  'TimesNewRoman,Times,serif': plain,
  'Verdana,Geneva,sans-serif': plain,
  'Roboto,sans-serif': ROBOTO,
  'Oswald,sans-serif': OSWALD,
  'Montserrat,sans-serif': MONTSERRAT,
  'OpenSansCondensed,sans-serif': { REGULAR: OPENSANSCONDENSED.LIGHT, BOLD: OPENSANSCONDENSED.BOLD },
  'Lato,sans-seriff': LATO,
  'SourceSansPro,sans-seriff': SOURCESANSPRO,
  'Raleway,sans-seriff': RALEWAY,
  'Museo-Regular,sans-seriff': plain,
  'Museo-Medium,sans-seriff': plain,
  'Museo-Semibold,sans-seriff': plain,
  'Museo-Bold,sans-seriff': plain,
  'SFUIText-Light': ['THIN', 'BOLD'],
  'SFUIText-Regular': ['NORMAL', 'MEDIUM'],
  'SFUIText-Medium': ['MEDIUM', 'SEMIBOLD'],
  'SFUIText-Semibold': ['SEMIBOLD', 'BOLD'],
  'SFUIText-Bold': ['BOLD', 'BOLD'],
  'Nunito-Regular': plain,
  'Custom-Light': ['THIN', 'BOLD'],
  'Custom-Regular': plain,
  'Custom-Medium': ['MEDIUM', 'BOLD'],
  'Custom-SemiBold': ['SEMIBOLD', 'BOLD'],
  'Custom-Bold': ['BOLD', 'BOLD'],
};

/**
 * Replaces the font in a style by the app's own. Undefined if the style has no font; an unknown font stays.
 */
export function fontDeclaration(style: string, isBold: boolean): string | undefined {
  const declaration = style.split(';').find((piece) => piece.includes('font-family'));
  if (declaration === undefined) return undefined;
  const name = (declaration.split(':')[1] ?? '').replace(/[\s'"]/g, '');
  const pair = Object.hasOwn(faces, name) ? faces[name] : undefined;
  if (!pair) return declaration;
  const face = Array.isArray(pair) ? FontFamily[pair[isBold ? 1 : 0]] : pair[isBold ? 'BOLD' : 'REGULAR'];
  return `font-family: ${face}`;
}
