import {
  type ComponentRef,
  createContext,
  type ReactElement,
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { Animated, PanResponder, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { haptics } from '../../platform/haptics';
import { useLatest } from '../useLatest';
import { useNoClickAfterDrag } from '../useNoClickAfterDrag';

const VIBRATION = 50;

export interface SwipeableRow {
  openLeft(): void;
  openRight(): void;
  closeLeft(): void;
  closeRight(): void;
}

type ActionView = ReactElement<{ style?: StyleProp<ViewStyle> }>;

interface SwipeableListItemProps {
  item: ReactNode;
  /** The action under the row's start. The width in its style is how far the row opens. */
  left?: ActionView;
  /** The action under the row's end. */
  right?: ActionView;
  backgroundColor?: string;
  /** How far a finger has to move sideways before the row follows, and the list no longer scrolls. */
  swipeThreshold?: number;
  /** How much of the action's width a drag needs to open or close the row, in percent. */
  swipeOpenThresholdPercentage?: number;
  swipeCloseThresholdPercentage?: number;
  friction?: number;
  tension?: number;
  onOpen?: (row: SwipeableRow) => void;
  onClose?: () => void;
  isSwipeEnable?: boolean;
  ref?: Ref<SwipeableRow>;
}

/** True in a row that is open or being dragged, so narrower than usual. */
export const NarrowedRow = createContext(false);

const widthOf = (action?: ActionView) => Number(StyleSheet.flatten(action?.props.style)?.width ?? 0);

/**
 * A list row that a finger narrows to show an action beside it. Left and right change places in right-to-left
 * layouts.
 */
export function SwipeableListItem(props: SwipeableListItemProps) {
  const { item, left, right, backgroundColor = '#fff', isSwipeEnable = true } = props;
  const offset = useRef(new Animated.Value(0)).current;
  /** The offset of the row when nobody drags it: above 0 its left action shows, below 0 the right one. */
  const restingOffset = useRef(0);
  const draggedOffset = useRef(0);
  const view = useRef<ComponentRef<typeof View>>(null);
  const [isNarrowed, setNarrowed] = useState(false);
  const { swipeThreshold = 4 } = props;
  useNoClickAfterDrag(view, swipeThreshold);

  const settle = (to: number) => {
    restingOffset.current = to;
    const { friction = 9, tension = 40 } = latest.current;
    if (to !== 0) setNarrowed(true);
    Animated.spring(offset, { toValue: to, friction, tension, useNativeDriver: false }).start(
      ({ finished }) => finished && setNarrowed(to !== 0),
    );
  };
  const open = (to: number) => {
    latest.current.onOpen?.(row);
    settle(to);
  };
  const close = () => {
    latest.current.onClose?.();
    settle(0);
  };
  const row: SwipeableRow = {
    openLeft: () => open(widthOf(latest.current.left)),
    openRight: () => open(-widthOf(latest.current.right)),
    closeLeft: close,
    closeRight: close,
  };

  const move = (travel: number) => {
    const side = restingOffset.current || travel;
    const width = side > 0 ? widthOf(latest.current.left) : widthOf(latest.current.right);
    const place = restingOffset.current + travel;
    draggedOffset.current =
      side > 0 ? Math.min(Math.max(place, 0), width) : Math.max(Math.min(place, 0), -width);
    offset.setValue(draggedOffset.current);
  };
  const letGo = () => {
    const { swipeOpenThresholdPercentage = 20, swipeCloseThresholdPercentage = 20 } = latest.current;
    const isOpen = restingOffset.current !== 0;
    const side = restingOffset.current || draggedOffset.current;
    const width = side > 0 ? widthOf(latest.current.left) : widthOf(latest.current.right);
    const percentage = isOpen ? swipeCloseThresholdPercentage : swipeOpenThresholdPercentage;
    const isFar = Math.abs(draggedOffset.current - restingOffset.current) > (width * percentage) / 100;
    if (isFar === isOpen) close();
    else open(side > 0 ? width : -width);
  };

  const latest = useLatest({ ...props, move, letGo });
  useImperativeHandle(props.ref, () => row);

  const responder = useRef(
    PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) =>
        Math.abs(dx) >= Math.abs(dy) && Math.abs(dx) >= (latest.current.swipeThreshold ?? 4),
      onPanResponderGrant: () => {
        draggedOffset.current = restingOffset.current;
        setNarrowed(true);
        haptics.vibrate(VIBRATION);
      },
      onPanResponderMove: (_, { dx }) => latest.current.move(LocalesHelper.isRTL() ? -dx : dx),
      onPanResponderRelease: () => latest.current.letGo(),
      onPanResponderTerminate: () => latest.current.letGo(),
      onPanResponderTerminationRequest: () => false,
    }),
  ).current;

  if (!isSwipeEnable) return item;
  // The clamped ends keep the row within the list when a spring swings past its end.
  const marginStart = offset.interpolate({
    inputRange: [0, 1],
    outputRange: [0, 1],
    extrapolateLeft: 'clamp',
  });
  const marginEnd = offset.interpolate({
    inputRange: [-1, 0],
    outputRange: [1, 0],
    extrapolateRight: 'clamp',
  });
  // Hides the actions of a closed row: on screens with fractional pixels, their colours would show between
  // the rows.
  const opacity = offset.interpolate({
    inputRange: [-1, 0, 1],
    outputRange: [1, 0, 1],
    extrapolate: 'clamp',
  });
  return (
    <View style={{ backgroundColor }}>
      <Animated.View ref={view} style={[styles.item, { marginStart, marginEnd }]} {...responder.panHandlers}>
        <NarrowedRow value={isNarrowed}>{item}</NarrowedRow>
      </Animated.View>
      {/* The actions follow the row here, so that the Tab key reaches the row first. The row covers them by its `zIndex`. */}
      <Animated.View
        // The keyboard cannot swipe, so the row opens when an action gets the focus.
        onFocus={() => restingOffset.current === 0 && (right ? row.openRight() : row.openLeft())}
        onBlur={() => restingOffset.current !== 0 && close()}
        style={[styles.actions, { opacity }]}
      >
        {left}
        <View style={styles.gap} />
        {right}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, flexDirection: 'row' },
  gap: { flex: 1 },
  // Browsers may only scroll up and down here, and select no text while the row is dragged.
  item: { zIndex: 1, ...({ touchAction: 'pan-y', userSelect: 'none' } as object) },
});
