import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { Utilities } from '../../../core/utilities/Utilities';
import { Touchable, type TouchableProps } from '../../../ui/Touchable';
import { QuizV2CommonStyles } from '../theme/QuizV2CommonStyles';
import { useTheme } from '../theme/ThemeProvider';
import { triggerHapticFeedback } from './hapticFeedback';

const PRESS_IN_SCALE = 0.9;
const PRESS_IN_DURATION = 225;
const PRESS_OUT_SCALE = 1;
const PRESS_OUT_DURATION = 200;

interface AnimatedTouchableProps
  extends Omit<TouchableProps, 'onPress' | 'onPressIn' | 'onPressOut' | 'noFeedback'> {
  onPress?: () => void;
  /** Style of the box that shrinks; `style` lays out its content. */
  containerStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A button that shrinks while it is pressed. */
export function AnimatedTouchable(props: AnimatedTouchableProps) {
  const { onPress = Utilities.emptyFn, containerStyle, style, disabled = false, children, ...rest } = props;
  const { shadow } = QuizV2CommonStyles(useTheme().colors);
  const scale = useSharedValue(PRESS_OUT_SCALE);
  const size = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }), [scale]);

  return (
    <Animated.View style={[shadow, containerStyle, size]}>
      <Touchable
        {...rest}
        noFeedback
        disabled={disabled}
        onPress={onPress}
        onPressIn={() => {
          scale.set(withTiming(PRESS_IN_SCALE, { duration: PRESS_IN_DURATION }));
          triggerHapticFeedback();
        }}
        onPressOut={() => scale.set(withTiming(PRESS_OUT_SCALE, { duration: PRESS_OUT_DURATION }))}
        style={[styles.area, style]}
      >
        {children}
      </Touchable>
    </Animated.View>
  );
}

const styles = AppStyleSheet.create({ area: { flexGrow: 1, flexShrink: 1 } });
