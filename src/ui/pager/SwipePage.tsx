import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { setInert } from '../setInert';

interface SwipePageProps {
  index: number;
  /** The number of pages in a pager that loops; 0 when it doesn't. */
  loopLength: number;
  /** Where the pager stands, in pages: 1.5 is halfway between the pages 1 and 2. */
  position: SharedValue<number>;
  isHorizontal: boolean;
  /** Distance to the next page in points; negative when the next page is to the left. */
  length: number;
  isCurrent: boolean;
  children: ReactNode;
}

/** One page of a pager, beside or above the others. */
export function SwipePage({ index, loopLength, position, isHorizontal, length, ...props }: SwipePageProps) {
  const place = useAnimatedStyle(() => {
    let away = index - position.get();
    if (loopLength > 0) {
      // In a loop, each page takes the shorter way round to the current one.
      const half = loopLength / 2;
      away = ((((away + half) % loopLength) + loopLength) % loopLength) - half;
    }
    const shift = away * length;
    return { transform: [isHorizontal ? { translateX: shift } : { translateY: shift }] };
  }, [index, loopLength, position, isHorizontal, length]);

  return (
    <Animated.View style={[StyleSheet.absoluteFill, place]}>
      <View
        ref={(element) => {
          setInert(element, !props.isCurrent);
        }}
        style={styles.page}
        accessibilityElementsHidden={!props.isCurrent}
        importantForAccessibility={props.isCurrent ? 'auto' : 'no-hide-descendants'}
      >
        {props.children}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
