import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import {
  Animated,
  Easing,
  type GestureResponderEvent,
  PanResponder,
  type PanResponderGestureState,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { windowSize } from '../../core/device/windowSize';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { useKeyboardHeight } from '../../platform/keyboard';
import { leavingWindows, WINDOW_CLOSES } from '../../platform/leavingWindows';
import { AppKeyboardAvoidingView } from '../AppKeyboardAvoidingView';
import { GestureRoot } from '../GestureRoot';
import { HolderContext } from '../heldControls';
import { hasNativeDriver, motionDuration } from '../motion';
import { useBackPress } from '../useBackPress';
import { useLatest } from '../useLatest';
import { AppWindow } from './AppWindow';
import { DoubleTapShield } from './DoubleTapShield';
import { nameDialog } from './nameDialog';
import { useLayerFocus } from './useLayerFocus';

export type ModalPosition = 'top' | 'center' | 'bottom';

interface ModalLayerProps {
  isVisible: boolean;
  /** Takes the layer off the screen for the time being, without closing it. */
  isAway?: boolean;
  position?: ModalPosition;
  /** The side from which the box slides in and out; with `center` it fades. */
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
  /** On iPhones, called with whether the box waits unseen, as another screen covers its own. */
  onCovered?: (isCovered: boolean) => void;
  /** The name of the layer for screen readers. Without it, they read the heading in the box. */
  label?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  /** Focuses the first control instead of the box. For layers that only ask a question. */
  focusControl?: boolean;
  /** Drawn above the box, for notices that would otherwise be hidden behind this window. */
  overlay?: ReactNode;
  /** Identifies the content. When it changes, a quick second tap is ignored, as it is when the box opens. */
  contentId?: number;
  children: ReactNode;
}

const SWIPE_START = 8;
const SWIPE_DISTANCE = 90;
const SWIPE_SPEED = 0.8;

const isDownward = (_: GestureResponderEvent, { dx, dy }: PanResponderGestureState) =>
  dy > SWIPE_START && dy > Math.abs(dx) * 1.5;

/**
 * Whether a list under the finger has been scrolled. A swipe down then scrolls it back, and does not close
 * the box.
 */
function isScrolled({ target, currentTarget }: GestureResponderEvent): boolean {
  // On phones, React Native's elements have these DOM properties too.
  let element = target as unknown as Element | null;
  while (element && element !== (currentTarget as unknown)) {
    if (element.scrollTop > 0) return true;
    element = element.parentElement;
  }
  return false;
}

/** Moves the box with the finger, and closes it when it is released far or fast enough. */
function useSwipeDown(onSwipeDown: (() => void) | undefined) {
  const drag = useRef(new Animated.Value(0)).current;
  const latest = useLatest(onSwipeDown);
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
        if (dy > SWIPE_DISTANCE || vy > SWIPE_SPEED) latest.current?.();
        else settle();
      },
      onPanResponderTerminate: settle,
    });
  }, [drag]);
  return { drag, handlers: onSwipeDown ? responder.panHandlers : undefined };
}

/**
 * Shows content above the whole screen over a dimmed backdrop, and keeps it mounted until it has faded out.
 */
export function ModalLayer(props: ModalLayerProps) {
  const { position = 'center', entry = position, duration = 250 } = props;
  const isWanted = props.isVisible && !props.isAway;
  const [isMounted, setIsMounted] = useState(isWanted);
  // An upload may end while a page of the system, such as the share sheet, covers its box. The box then
  // closes at the next touch. A box that opens after that page isn't beneath it.
  const [hasToStay, setHasToStay] = useState(false);
  useEffect(() => (isMounted ? leavingWindows.subscribe(setHasToStay) : undefined), [isMounted]);
  const isVisible = isWanted || hasToStay;
  if (isVisible && !isMounted) setIsMounted(true);

  const progress = useRef(new Animated.Value(0)).current;
  const { drag, handlers } = useSwipeDown(props.onSwipeDown);
  const box = useRef(null);
  const latest = useLatest(props);

  const isOpen = isMounted || props.isVisible;
  const focus = useLayerFocus(box, { ...props, isOpen, isMounted, isVisible });
  useEffect(() => {
    if (isMounted) drag.setValue(0);
  }, [isMounted, drag]);

  // Calls `onHidden` only once the window has gone: phones cannot open the next one before that.
  const wasOpen = useRef(false);
  useEffect(() => {
    if (wasOpen.current && !isOpen) latest.current.onHidden?.();
    wasOpen.current = isOpen;
  }, [isOpen]);

  useEffect(() => {
    if (!isMounted) return;
    // Windows within this one close first, and iOS needs time for that.
    const least = PlatformHelper.isIosApp() && !isVisible ? 2 * WINDOW_CLOSES : 0;
    // Browsers stop animations in hidden tabs: if the app has just opened a new tab, the box would stay open
    // in this one.
    const isHiddenTab = deviceInfo.isBrowser && appState.current() === 'background';
    const moving = Animated.timing(progress, {
      toValue: isVisible ? 1 : 0,
      duration: isHiddenTab ? 0 : Math.max(least, motionDuration(duration)),
      easing: isVisible ? Easing.out(Easing.cubic) : Easing.in(Easing.quad),
      useNativeDriver: hasNativeDriver,
    });
    let isOvertaken = false;
    // The animation also ends when iOS takes the window away half-way: the box has to go then, too.
    moving.start(({ finished }) => {
      if (isOvertaken) return;
      if (!isVisible) setIsMounted(false);
      else if (finished) latest.current.onShown?.();
    });
    return () => {
      isOvertaken = true;
      moving.stop();
    };
  }, [isMounted, isVisible, duration, progress]);

  // Back pressed while the box fades out: if Back has closed the box, this is a second press by mistake. If
  // an answer has closed it, Back is meant for the page.
  const wasBackPressed = useRef(false);
  useEffect(() => {
    if (isVisible) wasBackPressed.current = false;
  }, [isVisible]);
  const press = () => {
    if (isVisible) {
      wasBackPressed.current = true;
      props.onBackPress();
    }
    return wasBackPressed.current;
  };
  useBackPress(press, isMounted);

  const hasKeyboard = useKeyboardHeight() > 0;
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
    <AppWindow
      isLeaving={!isVisible}
      onCovered={props.onCovered}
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
        <AppKeyboardAvoidingView isWindow style={[styles.place, styles[position]]}>
          <Animated.View
            {...handlers}
            ref={box}
            // The heading may appear after the first layout, so the name is read again at each one.
            onLayout={() => !props.label && nameDialog(box.current)}
            testID={props.testID}
            {...focus}
            onAccessibilityEscape={() => {
              leavingWindows.onTouch();
              props.onBackPress();
            }}
            style={[
              handlers ? styles.swipeable : styles.box,
              props.style,
              motion,
              hasKeyboard && styles.tight,
              !isVisible && styles.untouchable,
            ]}
          >
            <HolderContext.Provider value={null}>{props.children}</HolderContext.Provider>
          </Animated.View>
        </AppKeyboardAvoidingView>
        {isVisible && <DoubleTapShield key={props.contentId} />}
        {props.overlay}
      </GestureRoot>
    </AppWindow>
  );
}

// Hides the browser's focus ring: the box has the focus only until a control gets it.
const withoutRing = { outlineStyle: 'solid', outlineWidth: 0 } as const;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  cover: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
  place: { flex: 1, alignItems: 'center', pointerEvents: 'box-none' },
  box: withoutRing,
  // In browsers, a drag would otherwise select text or scroll the page instead of moving the box.
  swipeable: { ...withoutRing, userSelect: 'none', ...({ touchAction: 'pan-x' } as object) },
  // While the keyboard is open, the box shrinks to the height that is left.
  tight: { flexShrink: 1 },
  untouchable: { pointerEvents: 'none' },
  top: { justifyContent: 'flex-start' },
  center: { justifyContent: 'center' },
  bottom: { justifyContent: 'flex-end' },
});
