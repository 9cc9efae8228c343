import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { deviceInfo } from '../platform/device';

// Browsers know the direction as an attribute, phones as a style.
const attributes: object = deviceInfo.isBrowser ? { dir: 'ltr' } : {};
const direction: ViewStyle | null = deviceInfo.isBrowser ? null : { direction: 'ltr' };

/** For numbers and codes: they read from left to right in every language. */
export function LeftToRightRow({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return (
    <View {...attributes} style={[styles.row, direction, style]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
