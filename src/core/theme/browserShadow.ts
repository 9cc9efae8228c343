import { colord } from 'colord';
import type { ViewStyle } from 'react-native';

const DARKEST = 0.16;

/**
 * Android draws shadows from the elevation and takes the near-black shadow colours for a faint tint. A browser
 * takes them at their word, so there they are thinned out.
 */
export function browserShadow(style: ViewStyle): ViewStyle | undefined {
  const { shadowColor, shadowOpacity = 1, elevation } = style;
  if (shadowColor === undefined) {
    if (!elevation || style.shadowOpacity !== undefined) return undefined;
    return {
      shadowColor: '#142a32',
      shadowOpacity: DARKEST,
      shadowRadius: elevation,
      shadowOffset: { width: 0, height: Math.ceil(elevation / 3) },
    };
  }
  const alpha = colord(String(shadowColor)).alpha() * shadowOpacity;
  return alpha > DARKEST ? { shadowOpacity: (shadowOpacity * DARKEST) / alpha } : undefined;
}
