import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import type { Instruction } from './instructionTable';

interface HighlightRingProps {
  isActive: boolean;
  item: Instruction;
}

const DURATION = { duration: 500 };

export function HighlightRing({ isActive, item }: HighlightRingProps) {
  const scale = useSharedValue(0.8);
  const opacity = useSharedValue(0);
  useEffect(() => {
    scale.set(withTiming(isActive ? 1 : 0.7, DURATION));
    opacity.set(withTiming(isActive ? 1 : 0, DURATION));
  }, [isActive, scale, opacity]);
  const look = useAnimatedStyle(
    () => ({ opacity: opacity.get(), transform: [{ scale: scale.get() }] }),
    [scale, opacity],
  );
  return (
    <Animated.View style={[styles.outer, { borderColor: item.bgColor }, look]}>
      <View style={[styles.inner, { borderColor: item.iconColor }]} />
    </Animated.View>
  );
}

const styles = AppStyleSheet.create({
  outer: { position: 'absolute', zIndex: -1, width: 55, height: 55, borderRadius: 27.5, borderWidth: 4 },
  inner: { width: 47, height: 47, borderRadius: 23.5, borderWidth: 1 },
});
