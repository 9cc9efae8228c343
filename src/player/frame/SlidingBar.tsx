import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useInView } from '../../media/useInView';
import { useFootBar } from '../../ui/footBars';
import { setInert } from '../../ui/setInert';
import { useSlide } from './useSlide';

interface SlidingBarProps {
  isShown: boolean;
  /** How far it moves to be out of view; upwards when negative. */
  distance: number;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A bar over an activity. Out of view it is also out of reach: for fingers, keyboards and screen readers. */
export function SlidingBar({ isShown, distance, style, children }: SlidingBarProps) {
  const slide = useSlide(isShown, distance);
  const isInView = useInView();
  const { ref, onLayout } = useFootBar(isShown && isInView);
  return (
    <Animated.View
      ref={(element) => {
        setInert(element, !isShown);
        ref.current = element;
      }}
      onLayout={onLayout}
      accessibilityElementsHidden={!isShown}
      importantForAccessibility={isShown ? 'auto' : 'no-hide-descendants'}
      style={[style, !isShown && styles.untouchable, slide]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
