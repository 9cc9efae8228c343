import {
  type ComponentRef,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  PanResponder,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { hasNativeDriver, motionDuration } from '../motion';
import { useInsets } from '../useInsets';
import { useLatest } from '../useLatest';
import { useNoClickAfterDrag } from '../useNoClickAfterDrag';
import { AppModalBox, type ModalBoxHandle } from './AppModalBox';
import { nearestSnapPoint } from './nearestSnapPoint';

export interface SnapSheetHandle {
  present(): void;
  dismiss(): void;
  /** The same as `dismiss`. */
  close(): void;
  /** Moves the sheet to one of its heights. */
  snapToIndex(index: number): void;
}

interface SnapSheetProps {
  ref?: Ref<SnapSheetHandle>;
  /** The sheet's heights, the lowest first, as shares of the available height: `['50%', '100%']`. */
  snapPoints: readonly `${number}%`[];
  /** Which of the `snapPoints` the sheet opens at. */
  index?: number;
  /** Draws the sheet permanently inside its parent, instead of opening it over the screen. */
  isInline?: boolean;
  /** The part that drags the sheet: a `BottomSheetHeader`. */
  handle: ReactNode;
  /** Called after each change of height, by a drag or by `snapToIndex`. */
  onChange?: (index: number) => void;
  /** Called once the sheet has disappeared, however it was closed. */
  onDismiss?: () => void;
  backdropColor?: string;
  backdropOpacity?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

type BodyProps = Pick<SnapSheetProps, 'snapPoints' | 'handle' | 'onChange' | 'style' | 'children'> & {
  ref: Ref<Pick<SnapSheetHandle, 'snapToIndex'>>;
  index: number;
  room: number;
  /** Called when the sheet is released below its lowest height. Without this function it moves back up. */
  onClose?: () => void;
};

const DRAG_START = 6;

function Body({ ref, index, room, ...props }: BodyProps) {
  const heights = props.snapPoints.map((point) => (room * Number.parseFloat(point)) / 100);
  const tallest = Math.max(...heights);
  const [current, setCurrent] = useState(index);
  const [isMoving, setMoving] = useState(false);
  const grip = useRef<ComponentRef<typeof View>>(null);
  useNoClickAfterDrag(grip, DRAG_START);
  const hidden = tallest - heights[current];
  const [offset] = useState(() => new Animated.Value(hidden));

  const moveTo = (next: number) => {
    setMoving(true);
    Animated.timing(offset, {
      toValue: tallest - heights[next],
      duration: motionDuration(250),
      useNativeDriver: hasNativeDriver,
    }).start(({ finished }) => finished && setMoving(false));
    if (next === current) return;
    setCurrent(next);
    props.onChange?.(next);
  };
  useImperativeHandle(ref, () => ({
    snapToIndex: (next) => moveTo(Math.max(0, Math.min(next, heights.length - 1))),
  }));
  const letGo = (dragged: number, speed: number) => {
    const next = nearestSnapPoint(heights, heights[current] - dragged, speed);
    if (next < 0 && props.onClose) props.onClose();
    else moveTo(Math.max(0, next));
  };
  const latest = useLatest({ hidden, letGo });
  // Turning the device changes the heights.
  // biome-ignore lint/correctness/useExhaustiveDependencies: after all other changes, `moveTo` animates the sheet
  useEffect(() => offset.setValue(latest.current.hidden), [offset, room]);
  const [{ panHandlers }] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dy }) => Math.abs(dy) > DRAG_START,
      onPanResponderGrant: () => setMoving(true),
      onPanResponderMove: (_, { dy }) => offset.setValue(Math.max(0, latest.current.hidden + dy)),
      onPanResponderRelease: (_, { dy, vy }) => latest.current.letGo(dy, vy),
      onPanResponderTerminate: () => latest.current.letGo(0, 0),
    }),
  );
  return (
    <Animated.View
      style={[styles.sheet, { height: tallest, transform: [{ translateY: offset }] }, props.style]}
    >
      <View ref={grip} {...panHandlers} style={styles.handle}>
        {props.handle}
      </View>
      {/* At rest, the content is only as high as its visible part, so that it can be scrolled to its end. */}
      <View style={[styles.content, { marginBottom: isMoving ? 0 : hidden }]}>{props.children}</View>
    </Animated.View>
  );
}

/** A sheet with several heights, which the user drags by its handle. `snapToIndex` moves it, too. */
export function SnapSheet(props: SnapSheetProps) {
  const { ref, index = 0, isInline = false, onDismiss, backdropColor, backdropOpacity, ...others } = props;
  const box = useRef<ModalBoxHandle>(null);
  const body = useRef<Pick<SnapSheetHandle, 'snapToIndex'>>(null);
  const window = useWindowDimensions();
  const { top } = useInsets();
  const [room, setRoom] = useState(0);
  const close = () => box.current?.close();
  useImperativeHandle(
    ref,
    () => ({
      present: () => box.current?.open(),
      dismiss: () => box.current?.close(),
      close: () => box.current?.close(),
      snapToIndex: (next) => body.current?.snapToIndex(next),
    }),
    [],
  );

  if (isInline) {
    return (
      <View
        style={[StyleSheet.absoluteFill, styles.place]}
        onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      >
        {room > 0 && <Body ref={body} index={index} room={room} {...others} />}
      </View>
    );
  }
  return (
    <AppModalBox
      ref={box}
      position="bottom"
      backButtonClose
      backdropPressToClose
      swipeToClose={false}
      backdropColor={backdropColor ?? CurrentTheme.Theme.BLACK}
      backdropOpacity={backdropOpacity}
      onClosed={onDismiss}
      style={styles.box}
    >
      <Body ref={body} index={index} room={window.height - top} onClose={close} {...others} />
    </AppModalBox>
  );
}

const styles = StyleSheet.create({
  box: {
    maxWidth: 640,
    paddingBottom: 0,
    backgroundColor: 'transparent',
    shadowOpacity: 0,
    elevation: 0,
    // Taps above the sheet go through this transparent box to the backdrop.
    pointerEvents: 'box-none',
  },
  place: { justifyContent: 'flex-end', overflow: 'hidden', pointerEvents: 'box-none' },
  sheet: { width: '100%' },
  // In browsers, a drag would otherwise select text or scroll the page instead of moving the sheet.
  handle: { ...({ userSelect: 'none', touchAction: 'none' } as object) },
  content: { flex: 1 },
});
