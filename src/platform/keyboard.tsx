import { Dimensions, type HostInstance, Platform, TextInput } from 'react-native';
import {
  KeyboardProvider,
  useKeyboardState,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

/** Provides the keyboard's state to all components inside it. */
export const KeyboardRoot = KeyboardProvider;

/** How much of the window's height the keyboard covers. */
export const useKeyboardHeight = (): number =>
  useKeyboardState(({ isVisible, height }) => (isVisible ? height : 0));

interface KeyboardSpaceProps {
  below: number;
  onLayout: () => unknown;
}

/** An empty space as high as the keyboard at each moment, less the height `below` the space. */
export function KeyboardSpace({ below, onLayout }: KeyboardSpaceProps) {
  const { height } = useReanimatedKeyboardAnimation();
  const style = useAnimatedStyle(() => ({ height: Math.max(0, -height.value - below) }), [below]);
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
