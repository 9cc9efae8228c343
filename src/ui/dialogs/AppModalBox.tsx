import {
  type ReactNode,
  type Ref,
  useContext,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { type EasingFunction, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useAppEvent } from '../../core/events/useAppEvent';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { holdInteractions } from '../interactions';
import { useFootInset } from '../useFootInset';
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
  /** Shows or hides the box each time it changes; `isDisabled` does not hold it up. */
  isOpen?: boolean;
  startOpen?: boolean;
  isDisabled?: boolean;
  swipeToClose?: boolean;
  backdropPressToClose?: boolean;
  backButtonClose?: boolean;
  backdrop?: boolean;
  backdropColor?: string;
  backdropOpacity?: number;
  backdropContent?: ReactNode;
  onOpen?: () => void;
  onOpened?: () => void;
  onClose?: () => void;
  onClosed?: () => void;
  onClosingState?: (isOpen: boolean) => void;
  /** Accepted for their part in `isClassic`; they change nothing else. */
  keyboardTopOffset?: number;
  easing?: EasingFunction;
  /** Accepted without effect. */
  useNativeDriver?: boolean;
  coverScreen?: boolean;
  statusBarTranslucent?: boolean;
  testID?: string;
  automationIdPrefix?: string;
}

const classicProps = ['isOpen', 'startOpen', 'entry', 'backdrop', 'keyboardTopOffset', 'easing'] as const;

/** Boxes set up in the older way close by swipe and backdrop unless told otherwise; the others only when told to. */
const isClassic = (props: ModalBoxProps) => classicProps.some((name) => name in props);

/** What comes up from the foot ends above the device's own bar. A `paddingBottom` says that a box sees to that itself. */
function useFootPadding({ position, style }: ModalBoxProps): ViewStyle | false {
  const inset = useFootInset();
  const { padding = 0, paddingVertical = padding, paddingBottom } = StyleSheet.flatten(style) ?? {};
  if (position !== 'bottom' || inset === 0 || paddingBottom !== undefined) return false;
  return { paddingBottom: Number(paddingVertical) + inset };
}

/** A box of content above the whole screen, opened and closed through its handle. */
export function AppModalBox(props: ModalBoxProps) {
  const { isOpen, isDisabled = false, position = 'center', backdrop } = props;
  const [isVisible, setIsVisible] = useState(props.startOpen ?? false);
  const footPadding = useFootPadding(props);
  const release = useRef<(() => void) | undefined>(undefined);
  const isDrawn = useRef(false);

  const letGo = () => {
    release.current?.();
    release.current = undefined;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: a box taken off the screen while open
  useEffect(() => letGo, []);

  useEffect(() => {
    if (typeof isOpen === 'boolean') setIsVisible(isOpen);
  }, [isOpen]);
  useEffect(() => {
    if (isVisible) isDrawn.current = true;
  }, [isVisible]);

  const leave = () => {
    setIsVisible(false);
    if (!isDrawn.current) letGo();
  };
  const close = () => {
    if (!isDisabled) leave();
  };
  const open = () => {
    if (isDisabled) return;
    release.current ??= holdInteractions();
    setIsVisible(true);
    props.onOpen?.();
  };
  useImperativeHandle(props.ref, () => ({ open, close }));

  const { swipeToClose = isClassic(props), backdropPressToClose = isClassic(props) } = props;
  // What its owner shows and nobody can close tells of something under way.
  const isHeld = typeof isOpen === 'boolean' && !swipeToClose && !backdropPressToClose;
  const stays = useContext(BoxesStay) || isHeld;
  useAppEvent('screen:makeRoom', () => {
    if (isVisible && !stays) leave();
  });
  return (
    <ModalLayer
      isVisible={isVisible}
      position={position}
      entry={props.entry}
      duration={props.animationDuration}
      backdropColor={backdrop === false ? 'transparent' : (props.backdropColor ?? CurrentTheme.Theme.WHITE)}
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
        letGo();
      }}
      testID="appModal"
      style={[styles.box, styles[position], props.style, footPadding]}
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
  top: { borderBottomStartRadius: 16, borderBottomEndRadius: 16 },
  center: { borderRadius: 12 },
  bottom: { width: '100%', bottom: 0, borderTopStartRadius: 16, borderTopEndRadius: 16 },
});
