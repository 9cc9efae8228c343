import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { Utilities } from '../core/utilities/Utilities';
import { AppText, TextType } from './AppText';
import { type CountDownOptions, useCountDownTimer } from './useCountDownTimer';
import { useTimeWarning } from './useTimeWarning';

interface CountDownTimerProps extends CountDownOptions {
  /** Turns to the alert colour when little time is left. */
  canEnableColorThreshold?: boolean;
  appendText?: string;
  textType?: TextType;
  containerStyle?: StyleProp<ViewStyle>;
  texStyle?: StyleProp<TextStyle>;
}

/** The remaining time as minutes and seconds. */
export function CountDownTimer({
  canEnableColorThreshold = true,
  appendText = '',
  textType = TextType.SBOLD,
  containerStyle,
  texStyle,
  ...options
}: CountDownTimerProps) {
  const { remainingDuration, colorThresholdToDuration } = useCountDownTimer(options);
  const isShort = canEnableColorThreshold && remainingDuration <= colorThresholdToDuration;
  useTimeWarning(isShort, remainingDuration);
  const color = isShort ? CurrentTheme.Theme.ALERT : CurrentTheme.Theme.SUCCESS;
  return (
    <View style={[styles.box, containerStyle]} accessibilityRole="timer">
      <AppText type={textType} style={[{ color }, texStyle]}>
        {Utilities.formatToTimeString(remainingDuration) + appendText}
      </AppText>
    </View>
  );
}

const styles = AppStyleSheet.create({
  box: { justifyContent: 'center', alignItems: 'center' },
});
