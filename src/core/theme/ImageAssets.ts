import { type GlyphName, glyphNames } from './glyphNames';
import { imageFiles } from './imageFiles';

const glyphs = Object.fromEntries(glyphNames.map((name) => [name, name])) as {
  readonly [Name in GlyphName]: Name;
};

/**
 * What ships with the app by key: pictures, which any image view takes as its source, and glyph names for the
 * font mode of `AppImage`. An edition's login logo stands under the name that its LOGIN_LOGO setting gives.
 */
export const ImageAssets = { ...imageFiles, ...glyphs } as const;
