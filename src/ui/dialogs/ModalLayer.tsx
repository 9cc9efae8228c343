import { type ReactNode, useEffect, useInsertionEffect, useMemo, useRef, useState } from 'react';
import {
  Animated,
  Easing,
  type GestureResponderEvent,
  Modal,
  PanResponder,
  type PanResponderGestureState,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { windowSize } from '../../core/device/windowSize';
import { deviceInfo } from '../../platform/device';
import { useKeyboardHeight } from '../../platform/keyboard';
import { GestureRoot } from '../GestureRoot';
import { HolderContext } from '../heldControls';
import { KeyboardRoom } from '../KeyboardRoom';
import { hasNativeDriver, motionDuration } from '../motion';
import { setInert } from '../setInert';
import { useBackPress } from '../useBackPress';
import { nameDialog } from './nameDialog';
import { freeFocus, rememberFocus } from './returnFocus';
import { SecondTapShield } from './SecondTapShield';

export type ModalPosition = 'top' | 'center' | 'bottom';

export interface ModalLayerProps {
  isVisible: boolean;
  position?: ModalPosition;
  /** The side it comes from and goes to; a centred one fades. */
  entry?: ModalPosition;
  duration?: number;
  backdropColor: string;
  backdropOpacity: number;
  /** Laid over the backdrop at the top of the screen. */
  backdropContent?: ReactNode;
  onBackPress: () => void;
  onBackdropPress?: () => void;
  onSwipeDown?: () => void;
  onShown?: () => void;
  onHidden?: () => void;
  /** What a screen reader calls the layer; its heading unless given. */
  label?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  /** Gives the keyboard's focus to the first control, not to the box: for layers that only ask something. */
  focusControl?: boolean;
  /** Drawn above the box: notices that would otherwise stay behind this window. */
  overlay?: ReactNode;
  /** Of what is shown. With another one, a quick second tap is held off as when the box opens. */
  contentId?: number;
  children: ReactNode;
}

const SWIPE_START = 8;
const SWIPE_DISTANCE = 90;
const SWIPE_SPEED = 0.8;

const isDownward = (_: GestureResponderEvent, { dx, dy }: PanResponderGestureState) =>
  dy > SWIPE_START && dy > Math.abs(dx) * 1.5;

/** Whether something under the finger has been scrolled: drawing down then brings its beginning back. */
function isScrolled({ target, currentTarget }: GestureResponderEvent): boolean {
  // Phones have these properties of a browser's elements too.
  let element = target as unknown as Element | null;
  while (element && element !== (currentTarget as unknown)) {
    if (element.scrollTop > 0) return true;
    element = element.parentElement;
  }
  return false;
}

/** Drags the box with the finger; let go far or fast enough, it closes. */
function useSwipeDown(onSwipeDown: (() => void) | undefined) {
  const drag = useRef(new Animated.Value(0)).current;
  const newest = useRef(onSwipeDown);
  useEffect(() => {
    newest.current = onSwipeDown;
  });
  const responder = useMemo(() => {
    let isHeld = false;
    const settle = () =>
      Animated.spring(drag, {
        toValue: 0,
        bounciness: 0,
        speed: 20,
        useNativeDriver: hasNativeDriver,
      }).start();
    return PanResponder.create({
      onStartShouldSetPanResponderCapture: (event) => {
        isHeld = isScrolled(event);
        return false;
      },
      onMoveShouldSetPanResponder: (event, gesture) => !isHeld && isDownward(event, gesture),
      onPanResponderMove: (_, { dy }) => drag.setValue(Math.max(0, dy)),
      onPanResponderRelease: (_, { dy, vy }) => {
        if (dy > SWIPE_DISTANCE || vy > SWIPE_SPEED) newest.current?.();
        else settle();
      },
      onPanResponderTerminate: settle,
    });
  }, [drag]);
  return { drag, handlers: onSwipeDown ? responder.panHandlers : undefined };
}

/** Shows content above the whole screen over a dimmed backdrop, and keeps it drawn until it has gone. */
export function ModalLayer(props: ModalLayerProps) {
  const { isVisible, position = 'center', entry = position, duration = 250 } = props;
  const [isMounted, setIsMounted] = useState(isVisible);
  if (isVisible && !isMounted) setIsMounted(true);

  const progress = useRef(new Animated.Value(0)).current;
  // The box is no stop on the keyboard's way: it takes the focus only as it opens.
  const [isEntered, setIsEntered] = useState(props.focusControl ?? false);
  const { drag, handlers } = useSwipeDown(props.onSwipeDown);
  const box = useRef(null);
  const newest = useRef(props);
  useEffect(() => {
    newest.current = props;
  });

  const giveBack = useRef(() => {});
  // Before a field in the box takes the focus by itself.
  useInsertionEffect(() => {
    if (isMounted) giveBack.current = rememberFocus();
  }, [isMounted]);
  useEffect(() => {
    if (!isMounted) return;
    drag.setValue(0);
    return () => {
      giveBack.current();
      setIsEntered(newest.current.focusControl ?? false);
    };
  }, [isMounted, drag]);

  // Only now has the window gone; phones refuse to open the next one before.
  const wasMounted = useRef(false);
  useEffect(() => {
    if (wasMounted.current && !isMounted) newest.current.onHidden?.();
    wasMounted.current = isMounted;
  }, [isMounted]);

  useEffect(() => {
    if (!isMounted) return;
    const moving = Animated.timing(progress, {
      toValue: isVisible ? 1 : 0,
      duration: motionDuration(duration),
      easing: isVisible ? Easing.out(Easing.cubic) : Easing.in(Easing.quad),
      useNativeDriver: hasNativeDriver,
    });
    moving.start(({ finished }) => {
      if (!finished) return;
      if (isVisible) newest.current.onShown?.();
      else setIsMounted(false);
    });
    return () => moving.stop();
  }, [isMounted, isVisible, duration, progress]);

  // Whoever closed it by going back may have pressed twice. After an answer, a press is for the page.
  const isPressed = useRef(false);
  useEffect(() => {
    if (isVisible) isPressed.current = false;
  }, [isVisible]);
  const press = () => {
    if (isVisible) {
      isPressed.current = true;
      props.onBackPress();
    }
    return isPressed.current;
  };
  useBackPress(press, isMounted);

  // What fades out can still be seen, but nothing in it may happen a second time.
  useEffect(() => {
    setInert(box.current, !isVisible);
  }, [isVisible]);
  const isFading = isMounted && !isVisible;
  useEffect(() => (isFading ? freeFocus(box.current) : undefined), [isFading]);

  const isTight = useKeyboardHeight() > 0;
  if (!isMounted) return null;

  const distance = entry === 'center' ? 0 : windowSize.height * (entry === 'top' ? -1 : 1);
  const slide = progress.interpolate({ inputRange: [0, 1], outputRange: [distance, 0] });
  const motion = {
    opacity: entry === 'center' ? progress : 1,
    transform: [{ translateY: Animated.add(slide, drag) }],
  };
  const backdrop = {
    backgroundColor: props.backdropColor,
    opacity: progress.interpolate({ inputRange: [0, 1], outputRange: [0, props.backdropOpacity] }),
  };
  const tap = {
    onStartShouldSetResponder: () => true,
    onResponderRelease: props.onBackdropPress,
  };
  return (
    <Modal
      visible
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      supportedOrientations={[
        'portrait',
        'portrait-upside-down',
        'landscape',
        'landscape-left',
        'landscape-right',
      ]}
      // A browser's Escape comes through `useBackPress`.
      onRequestClose={deviceInfo.isBrowser ? undefined : props.onBackPress}
      {...{ 'aria-label': props.label }}
    >
      <GestureRoot style={styles.fill}>
        <Animated.View {...tap} testID="modal-backdrop" style={[styles.cover, backdrop]} />
        {props.backdropContent && (
          <Animated.View {...tap} style={[styles.cover, { opacity: progress }]}>
            {props.backdropContent}
          </Animated.View>
        )}
        <KeyboardRoom isWindow style={[styles.place, styles[position]]}>
          <Animated.View
            {...handlers}
            ref={box}
            // Again when its content has come.
            onLayout={() => !props.label && nameDialog(box.current)}
            testID={props.testID}
            tabIndex={isEntered ? undefined : -1}
            onBlur={() => setIsEntered(true)}
            onAccessibilityEscape={props.onBackPress}
            style={[
              handlers ? styles.swipeable : styles.box,
              props.style,
              motion,
              isTight && styles.tight,
              !isVisible && styles.untouchable,
            ]}
          >
            <HolderContext.Provider value={null}>{props.children}</HolderContext.Provider>
          </Animated.View>
        </KeyboardRoom>
        {isVisible && <SecondTapShield key={props.contentId} />}
        {props.overlay}
      </GestureRoot>
    </Modal>
  );
}

// The box has the focus only until a control gets it: a browser's ring round it would say nothing.
const withoutRing = { outlineStyle: 'solid', outlineWidth: 0 } as const;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  cover: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
  place: { flex: 1, alignItems: 'center', pointerEvents: 'box-none' },
  box: withoutRing,
  // Browsers would select text or move the page in place of the box.
  swipeable: { ...withoutRing, userSelect: 'none', ...({ touchAction: 'pan-x' } as object) },
  // Above the keyboard, a box is no higher than the room that is left.
  tight: { flexShrink: 1 },
  untouchable: { pointerEvents: 'none' },
  top: { justifyContent: 'flex-start' },
  center: { justifyContent: 'center' },
  bottom: { justifyContent: 'flex-end' },
});
