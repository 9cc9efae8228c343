import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { Animated, PanResponder, StyleSheet, useWindowDimensions, type View } from 'react-native';
import { useNoClickAfterDrag } from '../../ui/useNoClickAfterDrag';

const DRAG_START = 4;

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

  const { width } = useWindowDimensions();
  // With a new window width, the old position may lie outside the window.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new width
  useEffect(() => {
    position.setOffset({ x: 0, y: 0 });
    position.setValue({ x: 0, y: 0 });
  }, [position, width]);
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

// Starts above the captions of the live session.
const styles = StyleSheet.create({ floating: { position: 'absolute', bottom: 176, end: 16, zIndex: 998 } });
