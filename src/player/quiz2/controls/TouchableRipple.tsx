import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { APP_BUTTON_HEIGHT, APP_BUTTON_HORIZONTAL_PADDING } from '../../../core/theme/CommonStyles';
import { Utilities } from '../../../core/utilities/Utilities';
import { Touchable, type TouchableProps } from '../../../ui/Touchable';
import { QuizV2CommonStyles } from '../theme/QuizV2CommonStyles';
import { useTheme } from '../theme/ThemeProvider';
import { triggerHapticFeedback } from './hapticFeedback';

interface TouchableRippleProps
  extends Pick<
    TouchableProps,
    'noFeedback' | 'onPressIn' | 'onPressOut' | 'disabled' | 'accessibilityLabel' | 'aria-expanded'
  > {
  uniqueKey?: string | number;
  onPress?: () => void;
  touchableStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const REACH = { top: 25, bottom: 25, left: 25, right: 25 };

export function TouchableRipple(props: TouchableRippleProps) {
  const { uniqueKey = '1', onPress = Utilities.emptyFn, touchableStyle, containerStyle, ...rest } = props;
  const { colors } = useTheme();
  const { borderRadius } = StyleSheet.flatten(containerStyle) ?? {};
  return (
    <View
      testID={`touchable-ripple-container-${uniqueKey}`}
      style={[
        styles.container,
        { backgroundColor: colors.background },
        QuizV2CommonStyles(colors).shadow,
        containerStyle,
        rest.disabled && styles.disabled,
      ]}
    >
      <Touchable
        {...rest}
        hitSlop={REACH}
        onPress={() => {
          triggerHapticFeedback();
          onPress();
        }}
        testID={`touchable-${uniqueKey}`}
        style={[styles.area, { borderRadius }, touchableStyle]}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  container: { overflow: 'hidden', zIndex: 1 },
  disabled: { opacity: 0.5 },
  area: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    height: APP_BUTTON_HEIGHT,
    paddingHorizontal: APP_BUTTON_HORIZONTAL_PADDING,
    // Draws the browser's focus ring inside the area, because the container would cut it off outside.
    outlineOffset: -4,
  },
});
