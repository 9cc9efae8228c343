import type { ComponentProps } from 'react';
import type { GlyphName } from '../../core/theme/glyphNames';
import { useLoaded } from '../pictures/useLoaded';
import { firstGlyphs } from './firstGlyphs';
import { GlyphIcon } from './GlyphIcon';
import type { IconDrawing } from './IconPath';
import { loadIcons } from './loadIcons';

interface NamedGlyphProps extends Omit<ComponentProps<typeof GlyphIcon>, 'drawing'> {
  name: GlyphName;
}

/** One of the app's own glyphs. Its space stays free while the drawing is loading. */
export function NamedGlyph({ name, ...props }: NamedGlyphProps) {
  const first = (firstGlyphs as { [Name in GlyphName]?: IconDrawing })[name];
  const icons = useLoaded(loadIcons, !first);
  return <GlyphIcon drawing={first ?? icons?.glyphs[name] ?? ''} {...props} />;
}
