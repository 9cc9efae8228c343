import { useContext } from 'react';
import {
  I18nManager,
  Platform,
  type StyleProp,
  StyleSheet,
  unstable_TextAncestorContext as TextAncestor,
  type TextStyle,
} from 'react-native';

const FROM_LEFT = '\u200e';
const FROM_RIGHT = '\u200f';

/**
 * Android ignores a text's `writingDirection` and takes the direction of its first letter. This invisible letter, put
 * in front, sets it there. Texts within another one run as that one does.
 */
export function useDirectionMark(style: StyleProp<TextStyle>): string {
  const isWithinText = useContext(TextAncestor);
  if (Platform.OS !== 'android' || !I18nManager.isRTL || isWithinText) return '';
  return StyleSheet.flatten(style)?.writingDirection === 'ltr' ? FROM_LEFT : FROM_RIGHT;
}
