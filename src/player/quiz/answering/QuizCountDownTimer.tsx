import { type Ref, useImperativeHandle } from 'react';
import { View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { Utilities } from '../../../core/utilities/Utilities';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useCountDownTimer } from '../../../ui/useCountDownTimer';
import { useInsets } from '../../../ui/useInsets';
import { useLatest } from '../../../ui/useLatest';
import { useTimeWarning } from '../../../ui/useTimeWarning';
import { TOP_MARGIN_SCROLL_BAR } from '../../activityLayout';
import { HEADER_HEIGHT } from '../../frame/ActivityHeader';
import type { CountDownHandle } from '../QuizAttempt';

interface QuizCountDownTimerProps {
  ref: Ref<CountDownHandle>;
  /** Milliseconds; read when the bar is first shown. */
  allowedDuration: number;
  onTimeUpNotification: () => void;
  /** How far the header is hidden, in pixels: the bar moves up into its place. */
  quizCarouselScrollY: SharedValue<number>;
}

/** The time that is left, in a bar under the activity's header. */
export function QuizCountDownTimer(props: QuizCountDownTimerProps) {
  const { ref, allowedDuration, quizCarouselScrollY } = props;
  const { remainingDuration, colorThresholdToDuration } = useCountDownTimer({
    countDownDuration: allowedDuration,
    onCountDownComplete: props.onTimeUpNotification,
  });
  const remaining = useLatest(remainingDuration);
  useImperativeHandle(ref, () => ({ getCurrentTime: () => remaining.current }), []);

  const { top } = useInsets();
  const shift = useAnimatedStyle(() => {
    const translateY = interpolate(
      quizCarouselScrollY.get(),
      [0, HEADER_HEIGHT + TOP_MARGIN_SCROLL_BAR],
      [0, -HEADER_HEIGHT],
      Extrapolation.CLAMP,
    );
    return { transform: [{ translateY }] };
  }, [quizCarouselScrollY]);

  const isShort = remainingDuration <= colorThresholdToDuration;
  useTimeWarning(isShort, remainingDuration);
  const color = isShort ? CurrentTheme.Theme.ALERT : CurrentTheme.Theme.SUCCESS;
  return (
    <Animated.View style={[styles.place, { top: HEADER_HEIGHT + top }, shift]}>
      <View
        accessibilityRole="timer"
        style={[styles.bar, { borderColor: color, backgroundColor: ColorHelper(color).alpha(0.15).css() }]}
        testID="quiz-time-left"
      >
        <AppImage fontIcon renderOnlyIcon source={ImageAssets.time2SVG} size={16} tintColor={color} />
        <AppText type={TextType.XSNORMAL} style={{ color }}>
          {CurrentLanguage.Language.activity.quiz.countdownTime}
        </AppText>
        <AppText type={TextType.BOLD} style={{ color }}>
          {Utilities.formatToTimeString(remainingDuration)}
        </AppText>
      </View>
    </Animated.View>
  );
}

const styles = AppStyleSheet.create({
  place: {
    position: 'absolute',
    start: 0,
    end: 0,
    zIndex: 4,
    backgroundColor: ColorHelper(CurrentTheme.Theme.WHITE).alpha(0.9).css(),
    pointerEvents: 'none',
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    height: 40,
    borderBottomWidth: 1,
  },
});
