import { NavigationContext } from '@react-navigation/native';
import {
  type ComponentRef,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useId,
  useRef,
  useState,
} from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { leavingWindows } from '../../platform/leavingWindows';
import { AppText, type TextType } from '../AppText';
import { useBackPress } from '../useBackPress';
import { useInsets } from '../useInsets';
import { AppWindow } from './AppWindow';
import { DoubleTapShield } from './DoubleTapShield';
import { passingHints } from './passingHints';
import { rememberFocus } from './returnFocus';

export interface TooltipProps {
  isVisible: boolean;
  /** A text, or texts of several kinds. */
  text: ReactNode;
  /** Called by a tap anywhere and by Back. */
  onClose: () => void;
  /** For hints that appear by themselves: the tap that closes them also presses what it hits. */
  isPassing?: boolean;
  /** Shows the bubble above what it points at, if there is room. */
  isAbove?: boolean;
  textType?: TextType;
  textStyle?: StyleProp<TextStyle>;
  lineHeight?: number;
  numberOfLines?: number;
  color?: string;
  /** The bubble's own style. */
  style?: StyleProp<ViewStyle>;
  /** What the bubble points at. */
  children: ReactNode;
}

interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

const MARGIN = 8;
const DISTANCE = 10;
const ARROW = 10;

const between = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most));

function Bubble({ anchor, ...props }: TooltipProps & { anchor: Rectangle }) {
  const { color = CurrentTheme.Theme.COREGREY1, isAbove = false } = props;
  const window = useWindowDimensions();
  const insets = useInsets();
  const [size, setSize] = useState<{ width: number; height: number } | null>(null);
  const { width, height } = size ?? { width: 0, height: 0 };

  const center = anchor.x + anchor.width / 2;
  const left = between(center - width / 2, MARGIN, window.width - width - MARGIN);
  const under = anchor.y + anchor.height + DISTANCE;
  const over = anchor.y - DISTANCE - height;
  const canBeAbove = isAbove && over >= insets.top + MARGIN;
  const isUnder = !canBeAbove && (under + height + MARGIN <= window.height || anchor.y < window.height / 2);
  const top = isUnder ? under : over;
  const arrow = {
    left: between(center - left - ARROW / 2, MARGIN, width - MARGIN - ARROW),
    top: isUnder ? -ARROW / 2 : height - ARROW / 2,
  };
  return (
    // Catches presses on the bubble, which would otherwise reach the controls around the anchor.
    <Pressable
      onPress={props.onClose}
      tabIndex={-1}
      accessibilityLiveRegion="polite"
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      // Moved by `transform`: with `left`, the text would only get the width that remains beside it.
      style={[
        styles.bubble,
        props.style,
        { top, transform: [{ translateX: left }], backgroundColor: color, opacity: size ? 1 : 0 },
      ]}
    >
      <View style={[styles.arrow, arrow, { backgroundColor: color }]} />
      <AppText
        type={props.textType}
        lineHeight={props.lineHeight}
        numberOfLines={props.numberOfLines}
        style={[{ color: CurrentTheme.Theme.WHITE }, props.textStyle]}
      >
        {props.text}
      </AppText>
    </Pressable>
  );
}

const isSame = (one: Rectangle | null, other: Rectangle) =>
  one?.x === other.x && one.y === other.y && one.width === other.width && one.height === other.height;

const MEASURING_PAUSE = 100;

/** Finds the anchor in the window, once it has stopped moving: its page may still slide in or scroll. */
function useAnchor(isVisible: boolean) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const [anchor, setAnchor] = useState<Rectangle | null>(null);
  const window = useWindowDimensions();

  useEffect(() => {
    if (!isVisible) return;
    let last: Rectangle | null = null;
    const isInWindow = ({ x, y, width, height }: Rectangle) =>
      x + width >= 0 && x <= window.width && y + height >= 0 && y <= window.height;
    const measure = () =>
      view.current?.measureInWindow((x, y, width, height) => {
        const place = { x, y, width, height };
        if (timer && isSame(last, place)) {
          setAnchor((held) => (isSame(held, place) ? held : isInWindow(place) ? place : null));
        }
        last = place;
      });
    let timer: ReturnType<typeof setInterval> | undefined = setInterval(measure, MEASURING_PAUSE);
    measure();
    return () => {
      clearInterval(timer);
      timer = undefined;
      setAnchor(null);
    };
  }, [isVisible, window.width, window.height]);
  return { view, anchor };
}

/** Draws its content in the `HintHost`, above the screen. */
function Passing({ close, children }: { close: () => void; children: ReactNode }) {
  const id = useId();
  useEffect(() => {
    const hint = { id, bubble: children, close };
    const held = passingHints.get();
    const isNew = !held.some((one) => one.id === id);
    passingHints.set(isNew ? [...held, hint] : held.map((one) => (one.id === id ? hint : one)));
  });
  useEffect(() => () => passingHints.set(passingHints.get().filter((hint) => hint.id !== id)), [id]);
  return null;
}

/** A bubble of text that points at its content. The next tap closes it. */
export function Tooltip(props: TooltipProps) {
  const { isVisible, onClose, isPassing = false, children } = props;
  const { view, anchor } = useAnchor(isVisible);

  const isOpen = isVisible && anchor !== null;
  useEffect(() => (isOpen && !isPassing ? rememberFocus() : undefined), [isOpen, isPassing]);
  useBackPress(() => {
    onClose();
    // If the hint appeared by itself, Back was meant for the page.
    return !isPassing;
  }, isOpen);
  // A link or a notification may open another screen beneath the bubble, which then has to close.
  const navigation = useContext(NavigationContext);
  const leave = useEffectEvent(() => {
    if (!leavingWindows.areBeneathPage()) onClose();
  });
  useEffect(
    () => (isOpen ? navigation?.addListener('blur', () => leave()) : undefined),
    [isOpen, navigation],
  );

  return (
    <View ref={view} collapsable={false}>
      {children}
      {isOpen && isPassing && (
        <Passing close={onClose}>
          <View style={[styles.over, measuredFromLeft]}>
            <Bubble {...props} anchor={anchor} />
          </View>
        </Passing>
      )}
      {isOpen && !isPassing && (
        <AppWindow
          transparent
          // iOS opens no other window while this one fades out.
          animationType={PlatformHelper.isIosApp() ? 'none' : 'fade'}
          statusBarTranslucent
          navigationBarTranslucent
          supportedOrientations={['portrait', 'landscape']}
          onRequestClose={deviceInfo.isBrowser ? undefined : onClose}
          {...{
            'aria-label':
              typeof props.text === 'string' ? props.text : CurrentLanguage.Language.common.infoText,
          }}
        >
          <View style={[styles.screen, measuredFromLeft]}>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={CurrentLanguage.Language.common.closeText}
              onPress={onClose}
              style={styles.outside}
            />
            <Bubble {...props} anchor={anchor} />
            <DoubleTapShield />
          </View>
        </AppWindow>
      )}
    </View>
  );
}

// Positions are measured from the left in every language. Phones would mirror them in right-to-left layouts.
const measuredFromLeft = deviceInfo.isBrowser ? undefined : ({ direction: 'ltr' } as const);

const styles = StyleSheet.create({
  screen: { flex: 1 },
  over: { flex: 1, pointerEvents: 'box-none' },
  // Hides the browser's focus ring. Its default style ignores the width, so both are set.
  outside: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  bubble: {
    position: 'absolute',
    left: 0,
    maxWidth: 280,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
  },
  arrow: {
    position: 'absolute',
    width: ARROW,
    height: ARROW,
    borderRadius: 2,
    transform: [{ rotate: '45deg' }],
  },
});
