import { StyleSheet, View } from 'react-native';
import type { SweepingBandProps } from './SweepingBand';

/** A CSS animation, because many placeholders may move at once: it does not slow down the page. */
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
