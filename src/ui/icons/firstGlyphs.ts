import type { GlyphName } from '../../core/theme/glyphNames';
import type { IconDrawing } from './IconPath';

export const outline = (d: string): IconDrawing => ({ node: [['path', { d }]] });

/** The glyphs of the sign-in form, which appears before the icon package has loaded. */
export const firstGlyphs = {
  backSVG: outline('M19 12H5M12 5l-7 7 7 7'),
  globe: outline(
    'M2 12a10 10 0 1 0 20 0a10 10 0 1 0-20 0zM2 12h20M12 2c3 3 4 6.5 4 10s-1 7-4 10c-3-3-4-6.5-4-10s1-7 4-10z',
  ),
  showSVG: outline(
    'M2 12c2.2-4.6 5.8-7 10-7s7.8 2.4 10 7c-2.2 4.6-5.8 7-10 7s-7.8-2.4-10-7zM9 12a3 3 0 1 0 6 0a3 3 0 1 0-6 0z',
  ),
} satisfies { [Name in GlyphName]?: IconDrawing };
