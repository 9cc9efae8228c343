import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { usePageWidth } from '../../../ui/usePageWidth';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';

const MOVE = { duration: 50 };

/** Centres its content in the row, and shakes it when an answer has cost a lifeline. */
export function ShakeAnimationWrapper({ children }: { children: ReactNode }) {
  const { canReduceLifeLineCount } = useAssessmentStore().state;
  const width = usePageWidth() - 40;
  const offset = useSharedValue(0);
  useEffect(() => {
    if (!canReduceLifeLineCount) return;
    const [first, ...others] = [-10, 10, -10, 10, 0].map((place) => withTiming(place, MOVE));
    offset.set(withSequence(first, ...others));
  }, [canReduceLifeLineCount, offset]);
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }), [offset]);
  return (
    <View style={[styles.middle, { width }]}>
      <Animated.View style={place}>{children}</Animated.View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  middle: { position: 'absolute', zIndex: 2, alignItems: 'center', pointerEvents: 'none' },
});
