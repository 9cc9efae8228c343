import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';

/** Darkens the picture of an adaptive journey's card, so that white text can be read on it. */
export function AdaptiveShade() {
  const { JOURNEY_2, JOURNEY_3 } = CurrentTheme.Theme;
  const [start, end] = LocalesHelper.isRTL() ? [1, 0] : [0, 1];
  return (
    <LinearGradient
      colors={[JOURNEY_2, ColorHelper(JOURNEY_3).alpha(0.8).css()]}
      locations={[0, 0.2]}
      start={{ x: start, y: 0 }}
      end={{ x: end, y: 0 }}
      style={StyleSheet.absoluteFill}
    />
  );
}
