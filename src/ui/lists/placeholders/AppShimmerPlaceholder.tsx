import { LinearGradient } from 'expo-linear-gradient';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { AppHelper } from '../../../core/AppHelper';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { motionDuration } from '../../motion';

const BAND_SHARE = 0.6;
const SWEEP = 500;

export interface AppShimmerPlaceholderProps {
  width: number;
  style?: StyleProp<ViewStyle>;
}

/** A grey bar in place of coming content, with a light band that sweeps across it. */
export function AppShimmerPlaceholder({ width, style }: AppShimmerPlaceholderProps) {
  const { PLACEHOLDER_BACKGROUND, SHIMMER_COLOR } = CurrentTheme.Theme;
  const duration = AppHelper.isDevMode ? 0 : motionDuration(SWEEP);
  const band = width * BAND_SHARE;
  const edge = ColorHelper(SHIMMER_COLOR).alpha(0).css();
  return (
    <View style={[styles.bar, { backgroundColor: PLACEHOLDER_BACKGROUND }, style, { width }]}>
      {duration > 0 && (
        <Animated.View
          style={[
            styles.band,
            { width: band },
            {
              animationName: {
                from: { transform: [{ translateX: -band }] },
                to: { transform: [{ translateX: width }] },
              },
              animationDuration: duration,
              animationIterationCount: 'infinite',
              animationTimingFunction: 'linear',
            },
          ]}
        >
          <LinearGradient
            colors={[edge, SHIMMER_COLOR, edge]}
            start={{ x: 0, y: 0.5 }}
            end={{ x: 1, y: 0.5 }}
            style={styles.light}
          />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { height: 15, borderRadius: 4, overflow: 'hidden', maxWidth: '100%' },
  band: { position: 'absolute', top: 0, bottom: 0, left: 0 },
  light: { flex: 1 },
});
