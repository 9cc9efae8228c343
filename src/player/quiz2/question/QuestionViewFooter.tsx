import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { BottomBar } from '../../../ui/BottomBar';
import { DoubleTapShield, SHORT_SHIELD_TIME } from '../../../ui/dialogs/DoubleTapShield';
import { useAnnouncement } from '../../../ui/useAnnouncement';
import { useReadingPause } from '../../useReadingPause';
import { AnimatedButton, AnimatedButtonType } from '../controls/AnimatedButton';
import { nextStep } from '../flow/nextStep';
import { useQuizSettings, useQuizStore } from '../state/QuizV2Provider';
import { isAnswered, isAnsweredRight, isJudged } from '../state/questions';
import { useTheme } from '../theme/ThemeProvider';

function useQuizNavigationState() {
  const { state } = useQuizStore();
  const {
    activeQuestion,
    questions,
    selectedQuestion,
    activeQuestionIndex,
    canShowSubmit,
    isTimeOver,
    isShowExplanation,
  } = state.questionViewState;
  const { isReviewQuestions } = state.quizBaseState;
  const { isRevealType } = useQuizSettings();
  const { common, quizRevamp } = CurrentLanguage.Language;
  const needsAnswer = isRevealType && !isReviewQuestions && !isTimeOver;
  const question = selectedQuestion ?? activeQuestion;
  const isSubmit = !isReviewQuestions && (canShowSubmit || isTimeOver);
  // The server's verdicts are in `questions`, but not yet in `activeQuestion`.
  const listed = questions[activeQuestionIndex];
  const isVerdictShown = isRevealType && listed !== undefined && isJudged(listed);
  const isReading = useReadingPause(Number(isVerdictShown) + Number(isShowExplanation), listed?.questionId);
  const { correct, wrong } = CurrentLanguage.Language.activity.quiz;
  const isVerdictNew = isReading && isVerdictShown && !isShowExplanation;
  useAnnouncement(isVerdictNew ? (isAnsweredRight(listed) ? correct : wrong) : '');
  return {
    disableNext: isReading || (needsAnswer && !(question && isAnswered(question))),
    disablePrevious: activeQuestionIndex <= 0,
    nextButtonText: isSubmit
      ? common.submit
      : nextStep(state) === 'explain'
        ? quizRevamp.seeExplanation
        : common.next,
  };
}

interface QuestionViewFooterProps {
  onPressNext: () => void;
  onPressPrevious: () => void;
}

export function QuestionViewFooter({ onPressNext, onPressPrevious }: QuestionViewFooterProps) {
  const { isSaving, activeQuestionId } = useQuizStore().state.questionViewState;
  const { colors } = useTheme();
  const { disableNext, disablePrevious, nextButtonText } = useQuizNavigationState();
  return (
    <BottomBar isBare style={[styles.row, disablePrevious && styles.first]}>
      {!disablePrevious && (
        <AnimatedButton
          type={AnimatedButtonType.Secondary}
          title={CurrentLanguage.Language.quizRevamp.prev}
          onPress={onPressPrevious}
          testID="themed-quiz-previous"
        />
      )}
      <AnimatedButton
        type={AnimatedButtonType.Primary}
        title={nextButtonText}
        onPress={onPressNext}
        isLoading={isSaving}
        spinnerColor={colors.buttonText}
        disabled={disableNext}
        testID="themed-quiz-next"
      />
      {/* The next question has the same buttons, so an accidental second tap would skip it. */}
      <DoubleTapShield key={activeQuestionId} time={SHORT_SHIELD_TIME} />
    </BottomBar>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: 16 },
  first: { justifyContent: 'flex-end' },
});
