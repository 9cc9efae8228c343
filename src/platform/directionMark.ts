import { I18nManager, Platform, type StyleProp, StyleSheet, type TextStyle } from 'react-native';

const FROM_LEFT = '\u200e';
const FROM_RIGHT = '\u200f';

/**
 * Android ignores a text's `writingDirection` and takes the direction of its first letter. This invisible letter, put
 * in front, sets it there.
 */
export function directionMark(style: StyleProp<TextStyle>): string {
  if (Platform.OS !== 'android' || !I18nManager.isRTL) return '';
  return StyleSheet.flatten(style)?.writingDirection === 'ltr' ? FROM_LEFT : FROM_RIGHT;
}
