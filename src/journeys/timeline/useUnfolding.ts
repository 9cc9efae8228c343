import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { motionDuration } from '../../ui/motion';

/** Moves to 1 while something is open, and back to 0. It animates heights, which the native driver can't. */
export function useUnfolding(isOpen: boolean, duration: number): Animated.Value {
  const [value] = useState(() => new Animated.Value(isOpen ? 1 : 0));
  useEffect(() => {
    const movement = Animated.timing(value, {
      toValue: isOpen ? 1 : 0,
      duration: motionDuration(duration),
      easing: Easing.out(Easing.ease),
      useNativeDriver: false,
      isInteraction: false,
    });
    movement.start();
    return () => movement.stop();
  }, [isOpen, duration, value]);
  return value;
}
