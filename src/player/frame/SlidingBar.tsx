import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useBottomBar } from '../../ui/bottomBars';
import { setInert } from '../../ui/setInert';
import { useInView } from '../../ui/useInView';
import { useSlide } from './useSlide';

interface SlidingBarProps {
  isShown: boolean;
  /** How far the bar moves to hide; a negative distance moves it upwards. */
  distance: number;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * A header or footer over an activity. While it is hidden, touch, keyboard and screen readers can't reach it
 * either.
 */
export function SlidingBar({ isShown, distance, style, children }: SlidingBarProps) {
  const slide = useSlide(isShown, distance);
  const isInView = useInView();
  const { ref, onLayout } = useBottomBar(isShown && isInView);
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
