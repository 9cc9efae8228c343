import { colord } from 'colord';
import type { ViewStyle } from 'react-native';

const DARKEST = 0.16;

/**
 * Android takes a shadow's strength from `elevation`, so the near-black shadow colours give a faint tint
 * there. Browsers would draw them as dark as they are: here they become lighter.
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
