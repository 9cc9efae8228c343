import { StyleSheet, View } from 'react-native';
import type { SweepingBandProps } from './SweepingBand';

/** A CSS animation, because many placeholders may move at once: it does not slow down the page. */
export function SweepingBand({ width, duration, children }: SweepingBandProps) {
  const sweep: object = { animationDuration: `${duration}ms` };
  return <View style={[styles.band, { width }, sweep]}>{children}</View>;
}

const styles = StyleSheet.create({
  band: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    // In widths of the band, which is 0.6 of its bar: keyframes of an inline style are ignored.
    // Seen with react-native-web 0.21.
    animationKeyframes: {
      from: { transform: 'translateX(-100%)' },
      to: { transform: 'translateX(167%)' },
    },
    animationIterationCount: 'infinite',
    animationTimingFunction: 'linear',
  } as object,
});
