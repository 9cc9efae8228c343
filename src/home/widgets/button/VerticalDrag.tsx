import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { Animated, PanResponder, View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { useBottomBar } from '../../../ui/bottomBars';
import { useNoClickAfterDrag } from '../../../ui/useNoClickAfterDrag';

const DRAG_START = 4;

interface VerticalDragProps {
  /** The highest place of the upper edge, from the top of the screen. `bottomBound` is its lowest. */
  topBound: number;
  bottomBound: number;
  children: ReactNode;
}

/** Floats at the side of the screen and can be dragged up and down. Taps reach `children`. */
export function VerticalDrag({ topBound, bottomBound, children }: VerticalDragProps) {
  const top = useRef(new Animated.Value(bottomBound)).current;
  const place = useRef(bottomBound);
  const bounds = useRef({ topBound, bottomBound });

  // The bounds change when the screen is rotated.
  useEffect(() => {
    bounds.current = { topBound, bottomBound };
    place.current = Math.max(topBound, Math.min(place.current, bottomBound));
    top.setValue(place.current);
  }, [topBound, bottomBound, top]);

  const bar = useBottomBar();
  const responder = useRef(
    PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dy }) => Math.abs(dy) > DRAG_START,
      onPanResponderMove: (_, { dy }) => top.setValue(within(place.current + dy)),
      onPanResponderEnd: (_, { dy }) => {
        place.current = within(place.current + dy);
        bar.onLayout();
      },
      onPanResponderTerminationRequest: () => false,
    }),
  ).current;
  const within = (y: number) => Math.max(bounds.current.topBound, Math.min(y, bounds.current.bottomBound));

  const area = useRef<ComponentRef<typeof View>>(null);
  useNoClickAfterDrag(area, DRAG_START);

  return (
    <View ref={area} style={styles.area}>
      <Animated.View
        {...bar}
        style={[styles.floating, { transform: [{ translateY: top }] }]}
        {...responder.panHandlers}
      >
        {children}
      </Animated.View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  // Clips the button: if the home is lower than the window, the button would extend beyond it and make the
  // tabs scroll.
  area: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    zIndex: 4,
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
  // Without `touchAction`, a browser would also scroll the list below the button. Without `userSelect`, a
  // drag would select the texts around the button, and the next drag would move these texts instead.
  floating: { position: 'absolute', top: 0, end: 16, touchAction: 'none', userSelect: 'none' } as object,
});
