import { LinearGradient } from 'expo-linear-gradient';
import { useContext } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { motionDuration } from '../../motion';
import { RestingContext } from './RestingContext';
import { SweepingBand } from './SweepingBand';

const BAND_SHARE = 0.6;
const SWEEP = 500;

interface AppShimmerPlaceholderProps {
  width: number;
  style?: StyleProp<ViewStyle>;
}

/** A grey bar in place of coming content, with a light band that sweeps across it. */
export function AppShimmerPlaceholder({ width, style }: AppShimmerPlaceholderProps) {
  const { PLACEHOLDER_BACKGROUND, SHIMMER_COLOR } = CurrentTheme.Theme;
  const isStill = useContext(RestingContext) || AppHelper.isDevMode;
  const duration = isStill ? 0 : motionDuration(SWEEP);
  const band = width * BAND_SHARE;
  const edge = ColorHelper(SHIMMER_COLOR).alpha(0).css();
  return (
    <View style={[styles.bar, { backgroundColor: PLACEHOLDER_BACKGROUND }, style, { width }]}>
      {duration > 0 && (
        <SweepingBand distance={width} width={band} duration={duration}>
          <LinearGradient
            colors={[edge, SHIMMER_COLOR, edge]}
            start={{ x: 0, y: 0.5 }}
            end={{ x: 1, y: 0.5 }}
            style={styles.light}
          />
        </SweepingBand>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { height: 15, borderRadius: 4, overflow: 'hidden', maxWidth: '100%' },
  light: { flex: 1 },
});
