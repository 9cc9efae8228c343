import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { Animated, PanResponder, StyleSheet, useWindowDimensions, type View } from 'react-native';
import { useInsets } from '../../ui/useInsets';
import { useNoClickAfterDrag } from '../../ui/useNoClickAfterDrag';

const DRAG_START = 4;
/** The distance to the window's lower edge: above the captions of the live session. */
const START = 176;
const CONTENT_HEIGHT = 40;

/** Floats over the app and can be dragged; taps reach its content. */
export function DraggableView({ children }: { children: ReactNode }) {
  const position = useRef(new Animated.ValueXY()).current;
  const responder = useRef(
    PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.hypot(dx, dy) > DRAG_START,
      onPanResponderGrant: () => position.extractOffset(),
      onPanResponderMove: Animated.event([null, { dx: position.x, dy: position.y }], {
        useNativeDriver: false,
      }),
      onPanResponderRelease: () => position.flattenOffset(),
    }),
  ).current;
  const view = useRef<ComponentRef<typeof View>>(null);
  useNoClickAfterDrag(view, DRAG_START);

  const returnToStart = () => {
    position.setOffset({ x: 0, y: 0 });
    position.setValue({ x: 0, y: 0 });
  };
  const { width, height } = useWindowDimensions();
  const { top } = useInsets();
  // With a new window width, the old position may be outside the window.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new width
  useEffect(returnToStart, [width]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new height
  useEffect(
    () =>
      position.y.stopAnimation((y) => {
        if (height - START - CONTENT_HEIGHT + y < top) returnToStart();
      }),
    [height],
  );
  return (
    <Animated.View
      ref={view}
      style={[styles.floating, { transform: position.getTranslateTransform() }]}
      {...responder.panHandlers}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  floating: {
    position: 'absolute',
    bottom: START,
    end: 16,
    zIndex: 998,
    // Otherwise, a quick drag with the mouse would select texts around it, and the next drag would move them.
    userSelect: 'none',
  },
});
