import { useSyncExternalStore } from 'react';
import {
  Dimensions,
  type HostInstance,
  Keyboard,
  type KeyboardEvent,
  Platform,
  TextInput,
} from 'react-native';
import {
  KeyboardProvider,
  useKeyboardState,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { deviceInfo } from './device';

/** Provides the keyboard's state to all components inside it. */
export const KeyboardRoot = KeyboardProvider;

/** The keyboard that an iPhone or iPad has reported last. */
let reported: KeyboardEvent | undefined;
const excessListeners = new Set<() => void>();

if (Platform.OS === 'ios') {
  Keyboard.addListener('keyboardWillShow', (event) => {
    reported = event;
    for (const notify of excessListeners) notify();
  });
}

/**
 * How much of the keyboard's height covers nothing here: it may reach below an iPad's window, and iPhones also
 * report the keyboard of the app that people come from.
 */
// Seen with react-native-keyboard-controller 1.22.
function getExcess(): number {
  if (!reported) return 0;
  const { height, screenY } = reported.endCoordinates;
  const isOwn = 'isEventFromThisApp' in reported && reported.isEventFromThisApp;
  if (!isOwn && !deviceInfo.isPad) return windowHeight();
  return Math.max(0, height - Math.max(0, windowHeight() - screenY));
}

function subscribe(notify: () => void) {
  excessListeners.add(notify);
  // A turned device may report its keyboard before the new size of the window is known.
  const resizing = Dimensions.addEventListener('change', notify);
  return () => {
    excessListeners.delete(notify);
    resizing.remove();
  };
}

const useExcess = (): number => useSyncExternalStore(subscribe, getExcess);

const getWholeHeight = (): number => Math.floor(reported?.endCoordinates.height ?? 0);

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
  const excess = useExcess();
  const whole = useSyncExternalStore(subscribe, getWholeHeight);
  const style = useAnimatedStyle(() => {
    // Once people drag the keyboard, its height is that within the window.
    const covered = -height.value < whole ? -height.value : -height.value - excess;
    return { height: Math.max(0, covered - below) };
  }, [below, excess, whole]);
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
