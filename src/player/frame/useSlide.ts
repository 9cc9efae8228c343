import { useEffect, useRef } from 'react';
import { Animated, Easing } from 'react-native';
import { hasNativeDriver, motionDuration } from '../../ui/motion';
import { ANIMATION_DURATION } from '../activityLayout';

const SHOWING = Easing.bezier(0, 0.55, 0.45, 1);
const HIDING = Easing.bezier(0.55, 0, 1, 0.45);

/** Hides a bar by moving it by `distance`, and moves it back. The first render doesn't animate. */
export function useSlide(isShown: boolean, distance: number) {
  const offset = useRef(new Animated.Value(isShown ? 0 : distance)).current;
  useEffect(() => {
    const moving = Animated.timing(offset, {
      toValue: isShown ? 0 : distance,
      duration: motionDuration(ANIMATION_DURATION),
      easing: isShown ? SHOWING : HIDING,
      useNativeDriver: hasNativeDriver,
    });
    moving.start();
    return () => moving.stop();
  }, [isShown, distance, offset]);
  return { transform: [{ translateY: offset }] };
}
