import { Dimensions, type HostInstance, Platform, TextInput } from 'react-native';
import {
  KeyboardProvider,
  useKeyboardState,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

/** Tells everything in it about the keyboard. */
export const KeyboardRoot = KeyboardProvider;

/** How much of the window the keyboard covers. */
export const useKeyboardHeight = (): number =>
  useKeyboardState(({ isVisible, height }) => (isVisible ? height : 0));

interface KeyboardSpaceProps {
  below: number;
  onLayout: () => unknown;
}

/** As high as the keyboard is at each moment of its way, less what lies below. */
export function KeyboardSpace({ below, onLayout }: KeyboardSpaceProps) {
  const { height } = useReanimatedKeyboardAnimation();
  const style = useAnimatedStyle(() => ({ height: Math.max(0, -height.value - below) }), [below]);
  return <Animated.View onLayout={onLayout} style={style} />;
}

/** The whole window, also what the keyboard covers of it. */
export const windowHeight = (): number => Dimensions.get('window').height;

export const focusedField = (): HostInstance | null => TextInput.State.currentlyFocusedInput() ?? null;

type DismissMode = 'on-drag' | 'none';

/** For the `keyboardDismissMode` of lists: whoever reads on puts the keyboard away. */
export const dismissByDrag: DismissMode = 'on-drag';

/** For that of forms: on Android, people go on writing. */
export const dismissInForms: DismissMode = Platform.OS === 'ios' ? 'on-drag' : 'none';
