import type { ComponentProps } from 'react';
import { useLoaded } from '../pictures/useLoaded';
import { GlyphIcon } from './GlyphIcon';
import { loadIcons } from './loadIcons';

interface VectorIconProps extends Omit<ComponentProps<typeof GlyphIcon>, 'drawing'> {
  set: string | undefined;
  name: unknown;
}

/** An icon of a published set. Draws nothing if the app has no drawing of it. */
export function VectorIcon({ set, name, ...props }: VectorIconProps) {
  const drawing = useLoaded(loadIcons)?.findVectorIcon(set, name);
  return drawing ? <GlyphIcon drawing={drawing} {...props} /> : null;
}
