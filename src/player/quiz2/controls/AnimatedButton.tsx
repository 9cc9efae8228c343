import type { StyleProp, ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import {
  APP_BUTTON_HEIGHT,
  APP_BUTTON_HORIZONTAL_PADDING,
  APP_BUTTON_SECONDARY_BORDER_RADIUS,
} from '../../../core/theme/CommonStyles';
import { AppText, TextType } from '../../../ui/AppText';
import { IndicatorSize, LoadingMask } from '../../../ui/LoadingMask';
import { useTheme } from '../theme/ThemeProvider';
import { AnimatedTouchable } from './AnimatedTouchable';
import { triggerHapticFeedback } from './hapticFeedback';
import { TouchableRipple } from './TouchableRipple';

export const AnimatedButtonType = { Primary: 'primary', Secondary: 'secondary' } as const;

interface AnimatedButtonProps {
  type?: (typeof AnimatedButtonType)[keyof typeof AnimatedButtonType];
  onPress: () => void;
  title: string;
  containerStyle?: StyleProp<ViewStyle>;
  /** Shows a spinner instead of the title. */
  isLoading?: boolean;
  spinnerColor?: string;
  numberOfLines?: number;
  disabled?: boolean;
  /** Shows a ripple when pressed, instead of shrinking. */
  disableAnimatedTouchable?: boolean;
  testID?: string;
}

/** The text button of quiz and assessment. */
export function AnimatedButton(props: AnimatedButtonProps) {
  const { title, containerStyle, isLoading = false, disabled = false } = props;
  const { colors } = useTheme();
  const isPrimary = props.type === AnimatedButtonType.Primary;
  const color = isPrimary ? colors.buttonText : colors.textColor;
  const ground = { backgroundColor: isPrimary ? colors.buttonBackground : colors.background };
  const press = () => {
    triggerHapticFeedback();
    props.onPress();
  };
  const content = isLoading ? (
    <LoadingMask size={IndicatorSize.SMALL} color={props.spinnerColor || color} style={styles.spinner} />
  ) : (
    <AppText
      type={isPrimary ? TextType.SSEMIBOLD : TextType.SNORMAL}
      numberOfLines={props.numberOfLines ?? 1}
      style={[styles.title, { color }]}
    >
      {title}
    </AppText>
  );
  if (props.disableAnimatedTouchable) {
    return (
      <TouchableRipple
        onPress={press}
        disabled={disabled}
        accessibilityLabel={title}
        containerStyle={[styles.button, containerStyle, ground]}
      >
        {content}
      </TouchableRipple>
    );
  }
  return (
    <AnimatedTouchable
      onPress={press}
      disabled={disabled}
      accessibilityLabel={title}
      testID={props.testID}
      containerStyle={[styles.button, ground, containerStyle, disabled && styles.disabled]}
      style={styles.content}
    >
      {content}
    </AnimatedTouchable>
  );
}

const styles = AppStyleSheet.create({
  button: { height: APP_BUTTON_HEIGHT, borderRadius: APP_BUTTON_SECONDARY_BORDER_RADIUS },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: APP_BUTTON_HORIZONTAL_PADDING,
  },
  title: { flexShrink: 1, textAlign: 'center' },
  spinner: { flex: 0, minWidth: 40, backgroundColor: 'transparent' },
  disabled: { opacity: 0.5 },
});
