import {
  type ReactNode,
  type Ref,
  useContext,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { type EasingFunction, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useAppEvent } from '../../core/events/useAppEvent';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { leavingWindows } from '../../platform/leavingWindows';
import { useBoxHold } from '../interactions';
import { isEventOverScreens } from '../isEventOverScreens';
import { useBottomInset } from '../useBottomInset';
import { useScreenInFront } from '../useScreenInFront';
import { BoxesStay } from './BoxesStay';
import { ModalLayer, type ModalPosition } from './ModalLayer';
import { OverlayHost } from './OverlayHost';

export interface ModalBoxHandle {
  open(): void;
  close(): void;
}

export interface ModalBoxProps {
  ref?: Ref<ModalBoxHandle>;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  position?: ModalPosition;
  entry?: 'top' | 'bottom';
  animationDuration?: number;
  /** Shows or hides the box each time this prop changes, even while `isDisabled` is set. */
  isOpen?: boolean;
  startOpen?: boolean;
  isDisabled?: boolean;
  swipeToClose?: boolean;
  backdropPressToClose?: boolean;
  backButtonClose?: boolean;
  /**
   * Stays open when a notification opens another screen, which doesn't wait for the box to close. The box is
   * redrawn once neither that screen nor a live event covers its own.
   */
  staysOverNextScreen?: boolean;
  backdrop?: boolean;
  backdropColor?: string;
  backdropOpacity?: number;
  backdropContent?: ReactNode;
  onOpen?: () => void;
  onOpened?: () => void;
  onClose?: () => void;
  onClosed?: () => void;
  onClosingState?: (isOpen: boolean) => void;
  /** These two only count for `isClassic`. */
  keyboardTopOffset?: number;
  easing?: EasingFunction;
  /** These three have no effect. */
  useNativeDriver?: boolean;
  coverScreen?: boolean;
  statusBarTranslucent?: boolean;
  /** The name of the box for screen readers. Without it, they read the heading in it. */
  label?: string;
  testID?: string;
  automationIdPrefix?: string;
}

const classicProps = ['isOpen', 'startOpen', 'entry', 'backdrop', 'keyboardTopOffset', 'easing'] as const;

/**
 * Boxes with one of these older props close by a swipe and a tap on the backdrop unless told otherwise. The
 * others do so only when told to.
 */
const isClassic = (props: ModalBoxProps) => classicProps.some((name) => name in props);

/**
 * A box at the bottom gets padding, so that its content ends above the system's bar. One with a
 * `paddingBottom` of its own takes care of that itself.
 */
function useFootPadding({ position, style }: ModalBoxProps): ViewStyle | false {
  const inset = useBottomInset();
  const { padding = 0, paddingVertical = padding, paddingBottom } = StyleSheet.flatten(style) ?? {};
  if (position !== 'bottom' || inset === 0 || paddingBottom !== undefined) return false;
  return { paddingBottom: Number(paddingVertical) + inset };
}

/** A dialog with any content, above the whole screen. It is opened and closed through its handle. */
export function AppModalBox(props: ModalBoxProps) {
  const { isOpen, isDisabled = false, position = 'center', backdrop } = props;
  const { backdropColor = CurrentTheme.Theme.WHITE } = props;
  const [isVisible, setIsVisible] = useState(props.startOpen ?? false);
  const footPadding = useFootPadding(props);
  const isRaised = StyleSheet.flatten(props.style)?.elevation !== 0;
  const hold = useBoxHold();
  const isDrawn = useRef(false);
  const isInFront = useScreenInFront();
  const isCovered = isEventOverScreens.use() || !isInFront;
  const isAway = isCovered && Boolean(props.staysOverNextScreen);

  useEffect(() => {
    if (typeof isOpen === 'boolean') setIsVisible(isOpen);
  }, [isOpen]);
  useEffect(() => {
    if (isVisible) isDrawn.current = true;
  }, [isVisible]);
  // Whatever waits until open boxes are closed doesn't wait for a covered one: nobody can close it.
  useEffect(() => {
    if (!isVisible || !isAway) return;
    hold.cover(true);
    return () => hold.cover(false);
  }, [isVisible, isAway, hold]);
  const holdAgain = useEffectEvent(() => {
    // Boxes that are shown through `isOpen` never hold interactions.
    if (isVisible && props.staysOverNextScreen && isOpen === undefined) hold.begin();
  });
  // The notification that opened the next screen ended the hold: the box needs a new one.
  useEffect(() => {
    if (isInFront) holdAgain();
  }, [isInFront]);

  const leave = () => {
    setIsVisible(false);
    if (!isDrawn.current) hold.end();
  };
  const close = () => {
    if (!isDisabled) leave();
  };
  const open = () => {
    if (isDisabled) return;
    hold.begin();
    setIsVisible(true);
    props.onOpen?.();
  };
  useImperativeHandle(props.ref, () => ({ open, close }));

  const { swipeToClose = isClassic(props), backdropPressToClose = isClassic(props) } = props;
  // A box that is shown by `isOpen` and that the user cannot close shows work in progress, so it has to
  // stay.
  const isInProgress = typeof isOpen === 'boolean' && !swipeToClose && !backdropPressToClose;
  const stays = useContext(BoxesStay) || isInProgress;
  useAppEvent('screen:makeRoom', () => {
    if (leavingWindows.areBeneathPage()) return;
    if (props.staysOverNextScreen) hold.end();
    else if (isVisible && !stays) leave();
  });
  return (
    <ModalLayer
      isVisible={isVisible}
      isAway={isAway}
      position={position}
      entry={props.entry}
      duration={props.animationDuration}
      backdropColor={backdrop === false ? 'transparent' : backdropColor}
      backdropOpacity={backdrop === false ? 0 : (props.backdropOpacity ?? 0.5)}
      backdropContent={props.backdropContent}
      onBackPress={() => props.backButtonClose && close()}
      onBackdropPress={backdropPressToClose ? close : undefined}
      onSwipeDown={swipeToClose ? close : undefined}
      onShown={() => {
        props.onOpened?.();
        props.onClosingState?.(true);
      }}
      onHidden={() => {
        isDrawn.current = false;
        props.onClose?.();
        props.onClosed?.();
        props.onClosingState?.(false);
        hold.end();
      }}
      onCovered={hold.cover}
      label={props.label}
      testID="appModal"
      style={[
        styles.box,
        backdropColor === CurrentTheme.Theme.WHITE && isRaised && styles.overWhite,
        styles[position],
        props.style,
        footPadding,
      ]}
      overlay={<OverlayHost />}
    >
      {props.children}
    </ModalLayer>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    alignSelf: 'center',
    justifyContent: 'center',
    minWidth: 0,
    minHeight: 0,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 8,
  },
  // Without a dark backdrop, only the shadow shows where a white box ends. Android's `elevation` casts none above
  // a box at the bottom, and iPhones cut off `shadowRadius` where a box hides its overflow.
  overWhite: { shadowOpacity: 0, boxShadow: `0 0 12px ${Theme.SHADOW_COLOR}` },
  top: { borderBottomStartRadius: 16, borderBottomEndRadius: 16 },
  center: { borderRadius: 12 },
  bottom: { width: '100%', bottom: 0, borderTopStartRadius: 16, borderTopEndRadius: 16 },
});
