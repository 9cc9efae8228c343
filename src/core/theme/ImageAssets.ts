import { type GlyphName, glyphNames } from './glyphNames';
import { imageFiles } from './imageFiles';

const glyphs = Object.fromEntries(glyphNames.map((name) => [name, name])) as {
  readonly [Name in GlyphName]: Name;
};

/**
 * The pictures that ship with the app, by key: image files, which any image view takes as its source, and
 * glyph names for the font mode of `AppImage`. The LOGIN_LOGO setting of an edition names one of these keys.
 */
export const ImageAssets = { ...imageFiles, ...glyphs } as const;
