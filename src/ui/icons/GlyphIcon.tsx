import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { type GlyphName, glyphNames } from '../../core/theme/glyphNames';
import { Svg } from '../svg';
import { type IconDrawing, IconPath } from './IconPath';
import { pictureLabel } from './pictureLabel';

const names = new Set<unknown>(glyphNames);

export const hasGlyph = (name: unknown): name is GlyphName => names.has(name);

interface GlyphIconProps {
  drawing: IconDrawing;
  size: number;
  color: string;
  /** On the drawing's grid of 24 by 24; usually 2. */
  strokeWidth?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  accessibilityLabel?: string;
}

/** A glyph in one colour. Screen readers pass over it unless it has a label. */
export function GlyphIcon({
  drawing,
  size,
  color,
  strokeWidth,
  style,
  testID,
  accessibilityLabel,
}: GlyphIconProps) {
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      style={StyleSheet.flatten(style)}
      testID={testID}
      {...pictureLabel(accessibilityLabel)}
    >
      <IconPath drawing={drawing} color={color} strokeWidth={strokeWidth} />
    </Svg>
  );
}
