import { StyleSheet, View } from 'react-native';
import type { SweepingBandProps } from './SweepingBand';

/** The browser's own animation: many placeholders at once cost the page nothing. */
export function SweepingBand({ distance, width, duration, children }: SweepingBandProps) {
  const sweep = {
    animationKeyframes: {
      from: { transform: [{ translateX: -width }] },
      to: { transform: [{ translateX: distance }] },
    },
    animationDuration: `${duration}ms`,
    animationIterationCount: 'infinite',
    animationTimingFunction: 'linear',
  };
  return <View style={[styles.band, { width }, sweep as object]}>{children}</View>;
}

const styles = StyleSheet.create({ band: { position: 'absolute', top: 0, bottom: 0, left: 0 } });
