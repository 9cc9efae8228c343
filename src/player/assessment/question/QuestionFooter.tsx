import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { useAnnouncement } from '../../../ui/useAnnouncement';
import { AnimatedButton, AnimatedButtonType } from '../../quiz2/controls/AnimatedButton';
import { useReadingPause } from '../../useReadingPause';
import type { useAssessment } from '../flow/useAssessment';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import type { AssessmentState } from '../state/assessmentState';

/** What was wrong with the answer. The options' colours do not show that a right one was left out. */
function mistakeIn({ isSubmitted, isCorrect, currentQuestion }: AssessmentState): string {
  if (!isSubmitted || isCorrect) return '';
  const { incompleteAnswer, wrongAnswer } = CurrentLanguage.Language.mySkills.adaptiveAssessment;
  const { answerTexts, chosenAnswerIdsByLearner } = currentQuestion;
  const isHalfRight = chosenAnswerIdsByLearner?.every((number) => answerTexts?.[number - 1]?.isCorrect);
  return isHalfRight ? incompleteAnswer : wrongAnswer;
}

export function QuestionFooter({ flow }: { flow: ReturnType<typeof useAssessment> }) {
  const { state } = useAssessmentStore();
  const { isSubmitting, isSubmitted } = state;
  const mistake = mistakeIn(state);
  useAnnouncement(isSubmitted ? mistake || CurrentLanguage.Language.activity.quiz.correct : '');
  const isVerdictNew = useReadingPause(Number(isSubmitted));
  const { next, submit } = CurrentLanguage.Language.common;
  return (
    <BottomBar isBare style={styles.row}>
      <AppText type={TextType.SMEDIUM} style={styles.mistake} testID="assessment-mistake">
        {mistake}
      </AppText>
      <AnimatedButton
        type={AnimatedButtonType.Primary}
        title={isSubmitted ? next : submit}
        onPress={isSubmitted ? flow.onNext : () => void flow.submitQuestion()}
        isLoading={isSubmitting}
        spinnerColor={CurrentTheme.Theme.WHITE}
        disabled={flow.disableSubmit || isVerdictNew}
        testID="assessment-submit"
      />
    </BottomBar>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  mistake: { flex: 1, color: '#4E5C77' },
});
