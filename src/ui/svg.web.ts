// @ts-expect-error: the browser's side has it, the types are those of the phones
import { unstable_createElement as createElement, StyleSheet } from 'react-native';
import { layoutDirection } from '../platform/layoutDirection';

/** Only the surface takes styles and labels of the platform's kind. Beside long texts a browser would shrink it. */
export const Svg = ({ style, ...props }: { style?: object }) =>
  createElement(
    'svg',
    { ...props, style: [styles.surface, style] },
    // Or its start would be the left in every language.
    { writingDirection: layoutDirection.isRTL() ? 'rtl' : 'ltr' },
  );

// A browser draws these by itself.
export const Circle = 'circle';
export const ClipPath = 'clipPath';
export const Defs = 'defs';
export const Ellipse = 'ellipse';
export const G = 'g';
export const Line = 'line';
export const LinearGradient = 'linearGradient';
export const Mask = 'mask';
export const Path = 'path';
export const Pattern = 'pattern';
export const Polygon = 'polygon';
export const Polyline = 'polyline';
export const RadialGradient = 'radialGradient';
export const Rect = 'rect';
export const Stop = 'stop';
export const SvgText = 'text';

const styles = StyleSheet.create({ surface: { flexShrink: 0 } });
