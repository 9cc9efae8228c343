import { type ComponentRef, type ReactNode, type Ref, useCallback, useId, useMemo } from 'react';
import {
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { ANDROIDVERSION, PlatformHelper } from '../core/device/PlatformHelper';
import { AppEvents } from '../core/events/AppEvents';
import { KorvalErrorTypes } from '../core/events/errorTypes';
import { ColorHelper } from '../core/theme/ColorHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { deviceInfo } from '../platform/device';
import { type AutomationProps, automationProps, ComponentType, TestAutomationHelper } from './automation';
import { isStrayTap } from './doubleTaps';
import { AreaButton, HolderContext, useHeldControls } from './heldControls';
import { longPressAlternatives } from './longPressAlternatives';

type PressableElement = ComponentRef<typeof Pressable>;

export interface TouchableProps
  extends Omit<
      PressableProps,
      // Browsers know nothing of `accessibilityState`; `aria-checked`, `aria-selected` and the like work everywhere.
      'children' | 'style' | 'onPress' | 'hitSlop' | 'disabled' | 'accessibilityState'
    >,
    AutomationProps {
  onPress: ((event: GestureResponderEvent) => void) | undefined;
  children?: ReactNode;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Fades while pressed. Errors of `onPress` are neither caught nor reported. */
  touchableNeutral?: boolean;
  noFeedback?: boolean;
  /** On iOS, a highlight in place of the fade. */
  highlight?: boolean;
  /** On Android, the ripple spreads beyond the area. */
  borderLessRipple?: boolean;
  /** On Android, the ripple is drawn over the content. */
  rippleInForeground?: boolean;
  hitSlop?: { top?: number; bottom?: number; left?: number; right?: number };
  componentType?: ComponentType;
  ref?: Ref<PressableElement>;
}

type Feedback = 'none' | 'fade' | 'highlight' | 'ripple';

function chooseFeedback(props: TouchableProps): Feedback {
  if (props.touchableNeutral) return 'fade';
  if (props.noFeedback) return 'none';
  if (!PlatformHelper.isiOS() && Number(PlatformHelper.version) >= ANDROIDVERSION.LOLLIPOP_1) return 'ripple';
  return props.highlight && PlatformHelper.isiOS() ? 'highlight' : 'fade';
}

/**
 * Reports an error of `onPress` instead of letting it crash the app. In development it is thrown as usual.
 */
const guard = (onPress: TouchableProps['onPress']) => (event: GestureResponderEvent) => {
  if (AppHelper.isDevMode) {
    onPress!(event);
    return;
  }
  try {
    onPress!(event);
  } catch (error) {
    AppEvents.fire('crashlytics:report', { error, type: KorvalErrorTypes.ONPRESS });
  }
};

/** For controls that only have `onLongPress`: a keyboard or a screen reader calls it with a simple press. */
const pressByKey =
  (onLongPress: (event: GestureResponderEvent) => void) => (event: GestureResponderEvent) => {
    // `detail` counts the clicks of a mouse, and is 0 for keys. A key press arrives as the browser's own
    // event, without `nativeEvent`.
    const { detail } = (event.nativeEvent ?? event) as unknown as UIEvent;
    if (detail === 0) onLongPress(event);
  };

const pressedStyle = (feedback: Feedback): [under: ViewStyle | null, over: ViewStyle | null] => {
  if (feedback === 'fade') return [null, styles.faded];
  if (feedback === 'highlight') return [{ backgroundColor: CurrentTheme.Theme.PALEGREY }, styles.highlighted];
  return [null, null];
};

/** A browser draws no ripple and knows no `hitSlop`: a tint over the content and a wider area stand in. */
function BrowserParts({ isTinted, hitSlop }: { isTinted: boolean; hitSlop: TouchableProps['hitSlop'] }) {
  const { top = 0, bottom = 0, left = 0, right = 0 } = hitSlop ?? {};
  const wider = { position: 'absolute', top: -top, bottom: -bottom, left: -left, right: -right } as const;
  const tint = { backgroundColor: ColorHelper(CurrentTheme.Theme.INFO).alpha(0.12).css() };
  return (
    <>
      {hitSlop && <View style={wider} />}
      {isTinted && <View style={[styles.tint, tint]} />}
    </>
  );
}

/**
 * In browsers, a view that gets the role "button" as a prop becomes a <button> element, in which HTML allows
 * no further controls. Cards have some. So the role is set on the finished element.
 */
function useButtonElement(ref: Ref<PressableElement> | undefined, isButton: boolean) {
  return useCallback(
    (element: PressableElement | null) => {
      const area = element as unknown as Element | null;
      if (isButton) area?.setAttribute('role', 'button');
      else if (deviceInfo.isBrowser && area?.getAttribute('role') === 'button') area.removeAttribute('role');
      if (typeof ref === 'function') return ref(element);
      if (ref) ref.current = element;
    },
    [ref, isButton],
  );
}

const pressedBySpace: unknown[] = ['checkbox', 'menuitem', 'radio', 'switch', 'tab'];

interface KeyPress {
  key?: string;
  target: unknown;
  currentTarget: unknown;
  preventDefault(): void;
}

/** In a browser, only buttons answer the space bar by themselves. */
const answerSpace = (press: (event: any) => void): object => ({
  onKeyDown(event: KeyPress) {
    if (event.key !== ' ' || event.target !== event.currentTarget) return;
    event.preventDefault();
    press(event);
  },
});

/**
 * For an area with an `AreaButton` in it: the area handles the presses, but only that button is a control for
 * keyboards and screen readers.
 */
const surfaceProps = (id: string): object => ({
  id,
  role: undefined,
  tabIndex: -1,
  accessibilityLabel: undefined,
  'aria-checked': undefined,
  'aria-selected': undefined,
  'aria-pressed': undefined,
  'aria-expanded': undefined,
});

/** Everything that can be pressed in the app is built on this component. */
export function Touchable(props: TouchableProps) {
  const {
    onPress,
    children,
    disabled = false,
    style,
    touchableNeutral = false,
    noFeedback: _noFeedback,
    highlight: _highlight,
    borderLessRipple = false,
    rippleInForeground = false,
    hitSlop,
    uniqueId = '',
    componentType = ComponentType.TOUCHABLE,
    generateAutomationId,
    testID,
    accessibilityLabel,
    accessibilityRole = 'button',
    ref,
    ...rest
  } = props;
  const { onLongPress } = rest;
  const { hasControls, hold } = useHeldControls();
  const areaId = useId();
  const isBrowserButton =
    deviceInfo.isBrowser && accessibilityRole === 'button' && !rest.role && !hasControls;
  const attach = useButtonElement(ref, isBrowserButton);
  const feedback = chooseFeedback(props);
  const handlePress = useMemo(() => {
    if (!onPress && onLongPress) return pressByKey(onLongPress);
    const press = touchableNeutral ? (event: GestureResponderEvent) => onPress!(event) : guard(onPress);
    return (event: GestureResponderEvent) => {
      if (!isStrayTap(event, accessibilityLabel)) press(event);
    };
  }, [touchableNeutral, onPress, onLongPress, accessibilityLabel]);
  const ripple =
    feedback === 'ripple'
      ? {
          color: CurrentTheme.Theme.INFO,
          borderless: borderLessRipple,
          foreground: rippleInForeground,
        }
      : undefined;
  const [under, over] = pressedStyle(feedback);
  const role = rest.role ?? accessibilityRole;
  const isSurface = deviceInfo.isBrowser && hasControls;
  // VoiceOver finds nothing within an accessible view, so a button with other controls in it isn't one. Tabs
  // and check boxes are: otherwise, VoiceOver wouldn't say which one is chosen.
  const isOpenToReaders = PlatformHelper.isIosApp() && hasControls && role === 'button';
  // In browsers only tabs and options can have `aria-selected`; a selected button has `aria-pressed`.
  const isSelected = rest['aria-selected'];
  const isPressed = deviceInfo.isBrowser && role === 'button' && isSelected !== undefined;
  const choice: object = isPressed ? { 'aria-selected': undefined, 'aria-pressed': isSelected } : {};
  const answersSpace =
    deviceInfo.isBrowser && !disabled && pressedBySpace.includes(role) && answerSpace(handlePress);
  const held =
    deviceInfo.isBrowser || PlatformHelper.isiOS() ? (
      <HolderContext.Provider value={hold}>{children}</HolderContext.Provider>
    ) : (
      children
    );
  const content = deviceInfo.isBrowser
    ? ({ pressed }: { pressed: boolean }) => (
        <>
          {hasControls && (
            <AreaButton
              role={role}
              aria-disabled={disabled || undefined}
              tabIndex={disabled ? -1 : 0}
              aria-checked={rest['aria-checked']}
              aria-selected={isSelected}
              {...choice}
              aria-expanded={rest['aria-expanded']}
              {...(accessibilityLabel ? { 'aria-label': accessibilityLabel } : { 'aria-labelledby': areaId })}
              {...answersSpace}
            />
          )}
          {held}
          {(hitSlop || (pressed && feedback === 'ripple')) && (
            <BrowserParts isTinted={pressed && feedback === 'ripple'} hitSlop={hitSlop} />
          )}
        </>
      )
    : held;

  return (
    <Pressable
      accessible={TestAutomationHelper.enableAccessibilityForTouchable && !isOpenToReaders}
      accessibilityRole={isBrowserButton || isSurface ? undefined : accessibilityRole}
      disabled={disabled}
      hitSlop={hitSlop}
      android_ripple={ripple}
      {...(deviceInfo.isBrowser && { delayPressIn: 0 })}
      {...automationProps(generateAutomationId?.(uniqueId, componentType), testID, accessibilityLabel)}
      onPress={handlePress}
      {...(!disabled && longPressAlternatives(onLongPress))}
      {...answersSpace}
      {...rest}
      {...choice}
      {...(isSurface && surfaceProps(areaId))}
      ref={attach}
      style={({ pressed }) => (pressed && over ? [under, style, over] : style)}
    >
      {content}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  faded: { opacity: 0.4 },
  highlighted: { opacity: 0.7 },
  tint: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    pointerEvents: 'none',
    // Darkens the content, as the tint alone would be invisible on a button of a similar colour. The corners
    // are those of the touchable.
    ...({ backdropFilter: 'brightness(0.86)', borderRadius: 'inherit' } as object),
  },
});
