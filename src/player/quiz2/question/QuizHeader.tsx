import { useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import type { SnapSheetHandle } from '../../../ui/dialogs/SnapSheet';
import { AnimatedButton, AnimatedButtonType } from '../controls/AnimatedButton';
import { BackButton } from '../controls/BackButton';
import { convertMinutesIntoSeconds } from '../controls/formatTime';
import { TimerWithLabel } from '../controls/TimerWithLabel';
import { InstructionButton } from '../instructions/InstructionButton';
import { InstructionWithThemeBottomSheet } from '../instructions/InstructionWithThemeBottomSheet';
import { useQuizStore } from '../state/QuizV2Provider';
import { useTheme } from '../theme/ThemeProvider';

interface QuizHeaderProps {
  onClickBack: () => void;
  onClickQuizActionButton: () => void;
  onTimeOut: () => void;
}

export function QuizHeader({ onClickBack, onClickQuizActionButton, onTimeOut }: QuizHeaderProps) {
  const { remainingTimeInSeconds, quizSettings, isReviewQuestions } = useQuizStore().state.quizBaseState;
  const bottomSheetModalRef = useRef<SnapSheetHandle>(null);
  const { colors } = useTheme();
  const { backToScoreCard, submitQuiz } = CurrentLanguage.Language.quizRevamp;
  const minutes = quizSettings.timeLimitMinutes ?? 0;
  return (
    <>
      <View style={styles.row}>
        <BackButton uniqueKey={1706681016586} onPress={onClickBack} containerStyle={styles.back} />
        <View style={styles.tools}>
          {minutes > 0 && !isReviewQuestions && (
            <TimerWithLabel
              remainingTimeInSeconds={remainingTimeInSeconds}
              totalLimitInSeconds={convertMinutesIntoSeconds(minutes)}
              canShowLabel
              onComplete={onTimeOut}
            />
          )}
          <InstructionButton onClick={() => bottomSheetModalRef.current?.present()} />
          <AnimatedButton
            type={AnimatedButtonType.Secondary}
            title={isReviewQuestions ? backToScoreCard : submitQuiz}
            onPress={onClickQuizActionButton}
            containerStyle={styles.action}
            testID="themed-quiz-action"
          />
        </View>
      </View>
      <View style={[styles.line, { backgroundColor: colors.borderColor }]} />
      <InstructionWithThemeBottomSheet bottomSheetModalRef={bottomSheetModalRef} />
    </>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: 16 },
  back: { marginStart: 0, marginTop: 0 },
  tools: { flexDirection: 'row', alignItems: 'flex-end', flexShrink: 1 },
  action: { flexShrink: 1, marginStart: 8 },
  line: { height: 1, marginTop: 12 },
});
