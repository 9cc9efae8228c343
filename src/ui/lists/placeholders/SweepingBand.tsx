import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';

export interface SweepingBandProps {
  /** How far the band moves, and how wide it is. */
  distance: number;
  width: number;
  duration: number;
  children: ReactNode;
}

export function SweepingBand({ distance, width, duration, children }: SweepingBandProps) {
  const position = useRef(new Animated.Value(-width)).current;
  useEffect(() => {
    position.setValue(-width);
    const sweep = Animated.loop(
      Animated.timing(position, {
        toValue: distance,
        duration,
        easing: Easing.linear,
        useNativeDriver: true,
        isInteraction: false,
      }),
    );
    sweep.start();
    return () => sweep.stop();
  }, [position, distance, width, duration]);
  return (
    <Animated.View style={[styles.band, { width, transform: [{ translateX: position }] }]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ band: { position: 'absolute', top: 0, bottom: 0, left: 0 } });
