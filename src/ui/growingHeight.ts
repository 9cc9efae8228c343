import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/**
 * Turns the fixed height of a style into its least height, so that larger texts fit. Put the result after
 * that style.
 */
export function growingHeight(style: StyleProp<ViewStyle>): ViewStyle | undefined {
  const { height } = StyleSheet.flatten(style) ?? {};
  return typeof height === 'number' ? { height: 'auto', minHeight: height } : undefined;
}
