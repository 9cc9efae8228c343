import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { Animated, Easing } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { hasNativeDriver } from '../../ui/motion';

export interface AutoStartBarHandle {
  /** `onFull` isn't called if the bar is stopped earlier. */
  start(duration: number, onFull: () => void): void;
  stop(): void;
}

const STOP_DURATION = 200;

/**
 * A thin bar that fills from its middle while the learner can still stop an activity from starting by itself.
 */
export function AutoStartBar({ ref }: { ref: Ref<AutoStartBarHandle> }) {
  const filled = useRef(new Animated.Value(0)).current;
  useEffect(() => () => filled.stopAnimation(), [filled]);

  const runTo = (toValue: number, duration: number, onEnd?: () => void) =>
    // Don't shorten this for people who want less motion: it is their time to decide.
    Animated.timing(filled, {
      toValue,
      duration,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: hasNativeDriver,
    }).start(({ finished }) => finished && onEnd?.());
  useImperativeHandle(ref, () => ({
    start: (duration, onFull) => {
      if (duration > 0) runTo(1, duration, onFull);
    },
    stop: () => runTo(0, STOP_DURATION),
  }));
  return <Animated.View style={[styles.bar, { transform: [{ scaleX: filled }] }]} />;
}

const styles = AppStyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 0,
    start: 9,
    end: 9,
    height: 3,
    borderRadius: 2,
    backgroundColor: CurrentTheme.Theme.PRIMARYCOLOR,
    pointerEvents: 'none',
  },
});
