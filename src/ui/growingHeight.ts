import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** Laid over a style: its height holds for texts of the usual size, and larger ones get the room they need. */
export function growingHeight(style: StyleProp<ViewStyle>): ViewStyle | undefined {
  const { height } = StyleSheet.flatten(style) ?? {};
  return typeof height === 'number' ? { height: 'auto', minHeight: height } : undefined;
}
