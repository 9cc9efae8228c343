import { type ReactNode, useRef } from 'react';
import { Animated, Easing, StyleSheet, useWindowDimensions } from 'react-native';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { hasNativeDriver, motionDuration } from '../../ui/motion';

interface LaunchPaneProps {
  onGone: () => void;
  /** Returns the page. It gets a function that slides the page away. */
  children: (slideAway: (options: { duration: number }) => void) => ReactNode;
}

/** Covers the list of activities with a page until that slides off the screen. */
export function LaunchPane({ onGone, children }: LaunchPaneProps) {
  const { width } = useWindowDimensions();
  const offset = useRef(new Animated.Value(0)).current;
  const isSliding = useRef(false);
  const slideAway = ({ duration }: { duration: number }) => {
    if (isSliding.current) return;
    isSliding.current = true;
    Animated.timing(offset, {
      toValue: LocalesHelper.isRTL() ? width : -width,
      duration: motionDuration(duration),
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: hasNativeDriver,
    }).start(onGone);
  };
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { transform: [{ translateX: offset }] }]}>
      {children(slideAway)}
    </Animated.View>
  );
}
