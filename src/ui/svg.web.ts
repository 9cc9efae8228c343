// @ts-expect-error: react-native-web exports this function, but the types are those of React Native
import { unstable_createElement as createElement, StyleSheet } from 'react-native';
import { layoutDirection } from '../platform/layoutDirection';

/**
 * Only this outer element takes React Native's styles and labels. `styles.surface` keeps browsers from
 * shrinking it beside long texts.
 */
export const Svg = ({ style, ...props }: { style?: object }) =>
  createElement(
    'svg',
    { ...props, style: [styles.surface, style] },
    // Without a direction, `start` in its style would mean left in every language.
    { writingDirection: layoutDirection.isRTL() ? 'rtl' : 'ltr' },
  );

// Browsers know these elements by their names.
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
