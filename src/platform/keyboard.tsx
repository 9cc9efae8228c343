import { useSyncExternalStore } from 'react';
import { Dimensions, type HostInstance, Keyboard, Platform, TextInput } from 'react-native';
import {
  KeyboardProvider,
  useKeyboardState,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { deviceInfo } from './device';

/** Provides the keyboard's state to all components inside it. */
export const KeyboardRoot = KeyboardProvider;

/**
 * How much of the keyboard's height covers nothing here: it may reach below an iPad's window, and iPhones also
 * report the keyboard of the app that people come from.
 */
// Seen with react-native-keyboard-controller 1.22.
let excess = 0;
const excessListeners = new Set<() => void>();

if (Platform.OS === 'ios') {
  Keyboard.addListener('keyboardWillShow', (event) => {
    const { height, screenY } = event.endCoordinates;
    const isOwn = 'isEventFromThisApp' in event && event.isEventFromThisApp;
    const covered = Math.max(0, windowHeight() - screenY);
    excess = isOwn || deviceInfo.isPad ? Math.max(0, height - covered) : windowHeight();
    for (const notify of excessListeners) notify();
  });
}

function subscribe(notify: () => void) {
  excessListeners.add(notify);
  return () => void excessListeners.delete(notify);
}

const useExcess = (): number => useSyncExternalStore(subscribe, () => excess);

/** How much of the window's height the keyboard covers. */
export function useKeyboardHeight(): number {
  const height = useKeyboardState((keyboard) => (keyboard.isVisible ? keyboard.height : 0));
  return Math.max(0, height - useExcess());
}

interface KeyboardSpaceProps {
  below: number;
  onLayout: () => unknown;
}

/** An empty space as high as the keyboard at each moment, less the height `below` the space. */
export function KeyboardSpace({ below, onLayout }: KeyboardSpaceProps) {
  const { height } = useReanimatedKeyboardAnimation();
  const spared = below + useExcess();
  const style = useAnimatedStyle(() => ({ height: Math.max(0, -height.value - spared) }), [spared]);
  return <Animated.View onLayout={onLayout} style={style} />;
}

/** Height of the whole window, including the part that the keyboard covers. */
export const windowHeight = (): number => Dimensions.get('window').height;

export const focusedField = (): HostInstance | null => TextInput.State.currentlyFocusedInput() ?? null;

type DismissMode = 'on-drag' | 'none';

/** For the `keyboardDismissMode` of lists: scrolling closes the keyboard. */
export const dismissByDrag: DismissMode = 'on-drag';

/** For the `keyboardDismissMode` of forms. On Android, scrolling a form leaves the keyboard open. */
export const dismissInForms: DismissMode = Platform.OS === 'ios' ? 'on-drag' : 'none';
