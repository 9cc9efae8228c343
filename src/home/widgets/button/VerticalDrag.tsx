import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, PanResponder } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';

const DRAG_START = 4;

interface VerticalDragProps {
  /** Where the upper edge may go, from the top of the screen. */
  topBound: number;
  bottomBound: number;
  children: ReactNode;
}

/** Floats at the end of the screen and can be dragged up and down; taps reach what it holds. */
export function VerticalDrag({ topBound, bottomBound, children }: VerticalDragProps) {
  const top = useRef(new Animated.Value(bottomBound)).current;
  const place = useRef(bottomBound);
  const bounds = useRef({ topBound, bottomBound });

  // A turned screen moves the bounds.
  useEffect(() => {
    bounds.current = { topBound, bottomBound };
    place.current = Math.max(topBound, Math.min(place.current, bottomBound));
    top.setValue(place.current);
  }, [topBound, bottomBound, top]);

  const responder = useRef(
    PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dy }) => Math.abs(dy) > DRAG_START,
      onPanResponderMove: (_, { dy }) => top.setValue(within(place.current + dy)),
      onPanResponderEnd: (_, { dy }) => {
        place.current = within(place.current + dy);
      },
      onPanResponderTerminationRequest: () => false,
    }),
  ).current;
  const within = (y: number) => Math.max(bounds.current.topBound, Math.min(y, bounds.current.bottomBound));

  return (
    <Animated.View style={[styles.floating, { transform: [{ translateY: top }] }]} {...responder.panHandlers}>
      {children}
    </Animated.View>
  );
}

const styles = AppStyleSheet.create({
  // In a browser the list below would scroll along.
  floating: { position: 'absolute', top: 0, end: 16, zIndex: 4, touchAction: 'none' } as object,
});
